import { expect, it } from 'vitest';
import { toCountedPage, toPage, toWholePage } from './lists';

it.each([
  [[1, 2], 2, 2, 2],
  [{ list: [1, 2], total: 40 }, 40, 40, 2],
  [{ list: [1, 2], total: 0 }, 0, 2, 2],
  [{ list: [1, 2], count: 7 }, 2, 7, 2],
  [null, 0, 0, 0],
])('counts the rows of %j', (data, page, counted, whole) => {
  expect([toPage(data).count, toCountedPage(data).count, toWholePage(data).count]).toEqual([page, counted, whole]);
});
