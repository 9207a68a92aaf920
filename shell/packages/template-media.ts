import path from 'node:path';
import { stripQueryAndHash } from './template-package-files';

/** What the pictures and media of a template's introduction point at: files of this machine, or of the template cloud. */

/** The values of all `src` and `poster` attributes, each once, in order. */
export function extractMediaUrls(html: string): string[] {
  const attribute = /(?<![\w-])(?:src|poster)\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'>]+))/gi;
  const values = [...html.matchAll(attribute)].map(([, double, single, bare]) => double ?? single ?? bare);
  return [...new Set(values.filter(Boolean))];
}

/** Puts new addresses in the place of old ones, wherever an old one stands whole: one inside a longer address stays. */
export function replaceAddresses(text: string, replacements: ReadonlyMap<string, string>): string {
  if (!replacements.size) return text;
  const longestFirst = [...replacements.keys()].sort((a, b) => b.length - a.length).map(escapePattern);
  const before = String.raw`(?<=^|[\s"'()<>[\]]|&quot;|&#39;|\s(?:src|poster)\s*=)`;
  const after = String.raw`(?=$|[\s"'()<>[\]]|&quot;|&#39;)`;
  return text.replace(
    new RegExp(`${before}(?:${longestFirst.join('|')})${after}`, 'gi'),
    (found) => replacements.get(found) ?? found,
  );
}

const escapePattern = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');

/** The path "upload/…" of a file that lies on this machine. */
export function localMediaPath(address: string): string | undefined {
  if (/^(data|blob):/i.test(address) || address.includes('saas/')) return undefined;
  const name = pathOf(address);
  return name.startsWith('upload/') ? name : undefined;
}

/** The key "saas/…" under which the template cloud keeps a file. */
export function cloudKey(address: string): string | undefined {
  if (address.startsWith('saas/')) return address;
  return isWebAddress(address) ? /saas\/.*/s.exec(pathOf(address))?.[0] : undefined;
}

export const publicAddress = (storage: string, key: string) => (storage ? `${storage.replace(/\/+$/, '')}/${key}` : key);

/** Where a template's picture can be fetched. */
export function remoteImageAddress(image: string, storage: string): string | undefined {
  if (isWebAddress(image)) return stripQueryAndHash(image);
  const key = image.replace(/^\/+/, '');
  return key.startsWith('saas/') ? publicAddress(storage, key) : undefined;
}

/** The name itself, or with "_1", "_2" … before its extension, whichever hasn't been used yet. On Windows "A.png" is "a.png". */
export function uniqueFileName(name: string, used: Set<string>): string {
  const { name: stem, ext } = path.parse(name);
  let unique = name;
  for (let count = 1; used.has(unique.toLowerCase()); count++) unique = `${stem}_${count}${ext}`;
  used.add(unique.toLowerCase());
  return unique;
}

const isWebAddress = (address: string) => /^https?:\/\//i.test(address) && URL.canParse(address);

/** Without query, fragment and leading slashes. */
export function pathOf(address: string): string {
  return (isWebAddress(address) ? decodePath(new URL(address).pathname) : stripQueryAndHash(address)).replace(/^\/+/, '');
}

function decodePath(encoded: string): string {
  try {
    return decodeURIComponent(encoded);
  } catch {
    return encoded;
  }
}
