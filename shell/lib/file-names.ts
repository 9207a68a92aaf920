/** With every character replaced that some file system refuses; on Windows a colon would even hide the content behind another file. */
// eslint-disable-next-line no-control-regex
export const safeFileName = (name: string) => name.replace(/[<>:"/\\|?*\x00-\x1f]/g, '_');

/** The name for a file that a user's text stands for, such that every system can open it. Empty when nothing usable is left. */
export function fileNameOf(text: string): string {
  const name = safeFileName(text.trim()).replace(/[\s.]+$/, '');
  // Windows keeps these names for devices, whatever follows the dot.
  return name.replace(/^(con|prn|aux|nul|com\d|lpt\d)(?=\.|$)/i, '$&_');
}
