import { expect, it } from 'vitest';
import { createId, guid } from './id';

it('never makes the same id twice', () => {
  const ids = Array.from({ length: 1000 }, () => createId('M'));
  expect(new Set(ids).size).toBe(1000);
  expect(ids.toSorted()).toEqual(ids);
});

it.each([
  [guid(), /^\w{32}$/],
  [guid(8, 'column_'), /^column_\w{7}$/],
  [guid(50, '', 2), /^[01]{50}$/],
  [guid(0), /^[0-9A-F]{8}-[0-9A-F]{4}-4[0-9A-F]{3}-[89AB][0-9A-F]{3}-[0-9A-F]{12}$/],
])('%s', (id, form) => expect(id).toMatch(form));
