import { expect, it } from 'vitest';
import { positiveId, toBaseId } from './ids';

it('reads ids from numbers and texts', () => {
  expect([5, '5', ' 5 '].map((value) => positiveId(value, '评委 ID'))).toEqual([5, 5, 5]);
  expect([0, '0', 255].map(toBaseId)).toEqual([0, 0, 255]);
});

it.each([0, -1, 2.5, '', ' ', 'a', true, null, undefined, [5], 2 ** 53])('refuses %j as the id of a record', (value) => {
  expect(() => positiveId(value, '活动 ID')).toThrow(/^活动 ID无效$/);
});

it.each([
  ['', '基站 ID 无效'],
  [null, '基站 ID 无效'],
  [256, '基站 ID 无效（允许 0-255）'],
  ['-1', '基站 ID 无效（允许 0-255）'],
  [1.5, '基站 ID 无效（允许 0-255）'],
])('refuses %j as a base station', (value, message) => {
  expect(() => toBaseId(value)).toThrow(new Error(message));
});
