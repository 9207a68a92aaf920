/** One number for a version text, to compare two of them: each part weighs 1000 times the one after it. */
export function versionToNumber(version: string): number {
  return version.split('.').reduce((sum, part) => sum * 1000 + Number(part), 0);
}
