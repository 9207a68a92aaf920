import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { type BindingStore, createJsonBindingStore } from './binding-store';

let folder: string;
let file: string;
let store: BindingStore;

beforeEach(() => {
  folder = mkdtempSync(path.join(os.tmpdir(), 'bindings-'));
  file = path.join(folder, 'user/bindings.json');
  store = createJsonBindingStore(file);
});
afterEach(() => rmSync(folder, { recursive: true }));

const bound = { acid: 1, judgeId: 7, keyId: 3, keySn: 'A1' };

it('keeps bindings in a readable file', () => {
  expect(store.list(1)).toEqual([]);
  expect(store.save({ keySn: ' A1 ', keyId: '3', judgeId: '7', acid: '1' })).toEqual(bound);
  store.save(bound);
  expect(readFileSync(file, 'utf8')).toBe(`${JSON.stringify([bound], null, 2)}\n`);
  expect(readdirSync(path.dirname(file))).toEqual(['bindings.json']);
  expect(createJsonBindingStore(file).list('1')).toEqual([bound]);
});

describe('with judge 7 on keypad 3', () => {
  beforeEach(() => void store.save(bound));

  it.each([
    ['another keypad for the judge', { keyId: 4, keySn: 'A2' }, '评委已绑定其他键盘'],
    ['another serial number for the judge', { keySn: 'A2' }, '评委已绑定其他键盘'],
    ['the keypad for another judge', { judgeId: 8 }, '键盘已绑定其他评委'],
    ['its serial number for another judge', { judgeId: 8, keyId: 4 }, '键盘已绑定其他评委'],
    ['an empty serial number', { keySn: ' ' }, '键盘序列号不能为空'],
    ['no judge', { judgeId: null }, '评委 ID无效'],
  ])('refuses %s', (_, change, message) => {
    expect(() => store.save({ ...bound, ...change })).toThrow(new Error(message));
    expect(store.list(1)).toEqual([bound]);
  });

  it('lets another activity use the keypad', () => {
    const elsewhere = { ...bound, acid: 2, judgeId: 8 };
    store.save(elsewhere);
    expect(store.remove({ acid: 1, keySn: 'A1 ' })).toBe(true);
    expect(store.remove({ acid: 1, judgeId: 8 })).toBe(false);
    expect([store.list(1), store.list(2)]).toEqual([[], [elsewhere]]);
  });

  it.each([
    [{ acid: 1 }, '绑定选择条件无效'],
    [{ acid: 1, judgeId: 7, keySn: 'A1' }, '绑定选择条件无效'],
    [{ acid: 1, judgeId: 7, keyId: null }, '绑定选择条件无效'],
    [{ acid: 1, keySn: '' }, '键盘序列号无效'],
    [undefined, '活动 ID无效'],
  ])('removes nothing for %j', (selector, message) => {
    expect(() => store.remove(selector)).toThrow(new Error(message));
  });
});

it('touches no file that it does not understand', () => {
  mkdirSync(path.dirname(file));
  for (const [content, message] of [
    [JSON.stringify([bound, { ...bound, keySn: '' }]), '键盘绑定数据格式损坏'],
    ['{}', '键盘绑定数据格式损坏'],
    ['[{', '键盘绑定文件已损坏'],
  ]) {
    writeFileSync(file, content);
    expect(() => store.list(1)).toThrow(message);
    expect(() => store.save(bound)).toThrow(message);
    expect(() => store.remove({ acid: 1, keyId: 3 })).toThrow(message);
    expect(readFileSync(file, 'utf8')).toBe(content);
  }
});

it('leaves nothing behind when the file can not be replaced', () => {
  const unwritable = path.join(folder, 'bindings.json');
  mkdirSync(path.join(unwritable, 'in the way'), { recursive: true });
  expect(() => createJsonBindingStore(unwritable).save(bound)).toThrow();
  expect(readdirSync(folder)).toEqual(['bindings.json']);
});
