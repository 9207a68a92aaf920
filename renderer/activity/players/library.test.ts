import { expect, it } from 'vitest';
import { moveAmong } from './library';

const entries = (ids: number[]) => ids.map((id) => ({ id }));

it.each([
  ['a page', [1, 2, 3, 4, 5, 6], [4, 3], [1, 2, 4, 3, 5, 6]],
  ['hits of a search', [1, 2, 3, 4, 5, 6], [5, 1, 3], [5, 2, 1, 4, 3, 6]],
  ['somebody whom another window has deleted', [1, 2, 3], [3, 9, 1], [3, 2, 1]],
])('moves only what was dragged: %s', (_, all, moved, expected) => {
  expect(moveAmong(entries(all), entries(moved))).toEqual(expected);
});
