import { existsSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { resolveInside } from '../lib/files';
import { runPowerShell } from '../lib/powershell';

let folder: Promise<string> | undefined;

/** The user's download folder. On Windows it can have been moved to another drive, which only the system knows. */
export function downloadsFolder(): Promise<string> {
  const usual = path.join(os.homedir(), 'Downloads');
  if (process.platform !== 'win32') return Promise.resolve(usual);
  folder ??= runPowerShell(`(New-Object -ComObject Shell.Application).NameSpace('shell:Downloads').Self.Path`).then(
    (answer) => answer || usual,
    () => usual,
  );
  return folder;
}

/** The name itself, or with " (1)", " (2)" … before its extension, whichever is free first. */
export function freePath(inFolder: string, name: string): string {
  const wanted = resolveInside(inFolder, name);
  const { dir, name: base, ext } = path.parse(wanted);
  let free = wanted;
  for (let count = 1; existsSync(free); count++) free = path.join(dir, `${base} (${count})${ext}`);
  return free;
}
