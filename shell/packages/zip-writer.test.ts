import { randomBytes } from 'node:crypto';
import { type FileHandle, mkdtemp, open, readFile } from 'node:fs/promises';
import os from 'node:os';
import path from 'node:path';
import { unzipSync } from 'fflate';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { createZip } from './zip-writer';

interface Files {
  write(this: FileHandle, bytes: Uint8Array, offset: number, length: number, position: number): Promise<object>;
}

let file: string;
let files: Files;
let write: Files['write'];

beforeEach(async () => {
  file = path.join(await mkdtemp(path.join(os.tmpdir(), 'zip-')), 'a.zip');
  const any = await open(file, 'w');
  files = Object.getPrototypeOf(any) as Files;
  ({ write } = files);
  await any.close();
});
afterEach(() => void (files.write = write));

/** `room` says how many of the bytes that come at once the disk takes. */
function writeOnDiskWith(room: (length: number) => number) {
  files.write = function (bytes, offset, length, position) {
    return write.call(this, bytes, offset, room(length), position);
  };
}

it('is whole when the disk takes each piece in several parts', async () => {
  writeOnDiskWith((length) => Math.ceil(length / 2));
  const content = randomBytes(1000);
  const zip = await createZip(file);
  await zip.addFile('a.bin', [content]);
  await zip.finish();
  await zip.close();
  expect(content.equals(unzipSync(await readFile(file))['a.bin'])).toBe(true);
});

it('cannot be finished when the disk had no room for a file, even if smaller ones went in', async () => {
  writeOnDiskWith((length) => {
    if (length > 500) throw new Error('No space left');
    return length;
  });
  const zip = await createZip(file);
  await expect(zip.addFile('large.bin', [randomBytes(1000)])).rejects.toThrow('No space left');
  await zip.addFile('small.bin', [randomBytes(10)]);
  await expect(zip.finish()).rejects.toThrow('No space left');
  await zip.close();
});
