import { mkdtemp, readdir, readFile } from 'node:fs/promises';
import os from 'node:os';
import path from 'node:path';
import { describe, expect, it } from 'vitest';
import { resolveInside, writeFileAtomic } from './files';

describe('resolveInside', () => {
  const root = path.resolve('/data/saas');

  it.each(['icon/a.svg', './a', 'a/../b', '/absolute', 'a\\b'])('keeps %j inside', (name) => {
    expect(resolveInside(root, name).startsWith(root + path.sep)).toBe(true);
  });

  it.each(['..', '../saas-2/a', 'a/../../b', '..\\..\\b', 'a\0b'])('refuses %j', (name) => {
    expect(() => resolveInside(root, name)).toThrow('路径超出允许的文件夹');
  });
});

it('leaves nothing beside the file it has written', async () => {
  const folder = await mkdtemp(path.join(os.tmpdir(), 'files-'));
  await writeFileAtomic(path.join(folder, 'sub/a.json'), 'old');
  await writeFileAtomic(path.join(folder, 'sub/a.json'), 'new');
  expect(await readFile(path.join(folder, 'sub/a.json'), 'utf8')).toBe('new');
  expect(await readdir(path.join(folder, 'sub'))).toEqual(['a.json']);
});
