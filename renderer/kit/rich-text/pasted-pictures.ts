import { refuseFile, type InsertRules } from './refuse-file';

/**
 * Takes out the pictures of a pasted text that can't be stored, and says why. Word processors name theirs by a file on this computer,
 * which no page may read. Others stand in the text itself, as large as they are, until they have been uploaded.
 */
export function refusePasted(text: HTMLElement, rules: InsertRules, blobOf: (address: string) => Blob | undefined): Set<string> {
  const pictures = [...text.querySelectorAll('img')];
  const unreadable = pictures.filter((picture) => /^file:/i.test(picture.getAttribute('src') ?? ''));
  const refusals = new Set<string>();
  if (unreadable.length) refusals.add(`${unreadable.length}张图片无法随文字粘贴，请单独复制或上传`);
  for (const picture of pictures) {
    const file = blobOf(picture.src) ?? embedded(picture.src);
    const refusal = file && refuseFile(file, rules);
    if (refusal) refusals.add(refusal);
    if (refusal || unreadable.includes(picture)) picture.remove();
  }
  return refusals;
}

/** "data:image/png;base64,…": four letters for three bytes. */
function embedded(address: string): { type: string; size: number } | undefined {
  const [, type] = /^data:([^;,]+)/.exec(address) ?? [];
  return type ? { type, size: ((address.length - address.indexOf(',') - 1) * 3) / 4 } : undefined;
}
