import { expect, it } from 'vitest';
import { pairCopiedRounds } from './copy';

const rounds = (...sorts: (number | string)[]) => sorts.map((sort, index) => ({ id: index, sort: sort as number }));

it('pairs rounds by their place', () => {
  const pairs = pairCopiedRounds(rounds(2, 1, 10), rounds('1', '2', '10'));
  expect(pairs.map(([source, copy]) => `${source.id}-${copy.id}`)).toEqual(['1-0', '0-1', '2-2']);
});

it.each([
  [rounds(1, 2, 3), rounds(1, 2), '复制活动后的轮次数量不一致'],
  [rounds(0, 1), rounds(0, 0), '复制活动后的轮次排序重复: 0'],
  [rounds(1, 2), rounds(1, 3), '复制活动后缺少排序为 2 的轮次'],
])('refuses rounds that it cannot tell apart', (sources, copies, message) => {
  expect(() => pairCopiedRounds(sources, copies)).toThrow(message);
});
