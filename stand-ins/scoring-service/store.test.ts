import { appendFileSync, mkdtempSync, readFileSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { openStore, type Stored } from './store';

interface Person extends Stored {
  name: string;
}

let folder: string;
let file: string;
beforeEach(() => {
  folder = mkdtempSync(path.join(tmpdir(), 'store-'));
  file = path.join(folder, 'data.jsonl');
});
afterEach(() => rmSync(folder, { recursive: true }));

const open = () => {
  const store = openStore(file);
  return { store, people: store.collection<Person>('people') };
};
const names = () => {
  const { store, people } = open();
  store.close();
  return people.all().map(({ name }) => name);
};

it('drops a torn last line, and the next line is whole again', () => {
  const first = open();
  first.people.put({ id: 1, name: '张三' });
  first.store.close();
  appendFileSync(file, '[2,["people",{"id":2,"name":"李');

  const second = open();
  second.people.put({ id: 3, name: '王五' });
  second.store.close();
  expect(names()).toEqual(['张三', '王五']);
});

it('says so when a line in the middle is damaged', () => {
  appendFileSync(file, '[1,["people",{"id":1\n[1]\n');
  expect(open).toThrow('数据文件已损坏');
});

it('keeps nothing of a transaction that fails', () => {
  const { store, people } = open();
  people.put({ id: 1, name: '张三' });
  people.put({ id: 2, name: '李四' });
  const failing = () =>
    store.transaction(() => {
      people.put({ id: 1, name: '改名' });
      people.put({ id: 1, name: '再改名' });
      people.remove(2);
      store.transaction(() => people.put({ id: 3, name: '王五' }));
      throw new Error('refused');
    });
  expect(failing).toThrow('refused');
  expect(people.get(1)).toEqual({ id: 1, name: '张三' });
  expect(people.get(2)).toEqual({ id: 2, name: '李四' });
  store.close();
  expect(names()).toEqual(['张三', '李四']);
});

it('shrinks a file full of old versions at the next start, and gives no id twice', () => {
  const first = open();
  const id = first.store.newId();
  for (let version = 0; version < 2000; version++) first.people.put({ id, name: `第${version}版` });
  const last = first.store.newId();
  first.people.put({ id: last, name: '已删除' });
  first.people.remove(last);
  first.store.close();
  const before = statSync(file).size;

  open().store.close();
  expect(statSync(file).size).toBeLessThan(before / 100);
  expect(readFileSync(file, 'utf8')).toMatch(/\n$/);
  expect(names()).toEqual(['第1999版']);
  const { store } = open();
  expect(store.newId()).toBe(last + 1);
  store.close();
});

it('completes records that an earlier version has stored', () => {
  const { store: first } = open();
  first.collection('people').put({ id: 1, name: '张三', weight: 70, look: '{"zoom":2}', groups: '' } as Stored);
  first.close();
  const store = openStore(file);
  const people = store.collection<Person & { age: number; weight: string; look: object; groups: [] }>('people', {
    age: 0,
    weight: '',
    look: {},
    groups: [],
  });
  expect(people.get(1)).toEqual({ id: 1, name: '张三', age: 0, weight: '70', look: { zoom: 2 }, groups: [] });
  store.close();
});
