import { expect, it } from 'vitest';
import {
  applyDefaultComprehensiveRoundWeights,
  COMPREHENSIVE_PAGE_TYPE,
  filterComprehensivePages,
  formatComprehensiveRoundLabel,
  validateComprehensiveRoundWeights,
} from './round-weights';

it('offers the page of the combined ranking only while there is one', () => {
  const pages = [{ type: 'score_screen_rank' }, { type: COMPREHENSIVE_PAGE_TYPE }, { type: 'custom' }];
  expect(filterComprehensivePages(pages, { on_comp_rank: 1 })).toEqual(pages);
  expect(filterComprehensivePages(pages, { on_comp_rank: '1' as never })).toEqual(pages);
  expect(filterComprehensivePages(pages, { on_comp_rank: 0 })).toEqual([pages[0], pages[2]]);
  expect(filterComprehensivePages(pages)).toEqual([pages[0], pages[2]]);
});

it.each([
  [
    [0, ''],
    ['100', '100'],
  ],
  [
    [' ', null],
    ['100', '100'],
  ],
  [
    [0, 30],
    [0, 30],
  ],
  [
    ['abc', 0],
    ['abc', 0],
  ],
  [[], []],
])('weights %j count as %j', (weights, expected) => {
  const rounds = weights.map((weight) => ({ weight }));
  expect(applyDefaultComprehensiveRoundWeights(rounds).map(({ weight }) => weight)).toEqual(expected);
});

it.each([
  [{ title: '初赛', weight: 60 }, '初赛（权重 60%）'],
  [{ title: '初赛', weight: '12.50' }, '初赛（权重 12.5%）'],
  [{ weight: 0 }, '轮次（权重 0%）'],
  [{ weight: 'abc' }, '轮次（权重 100%）'],
  [undefined, '轮次（权重 100%）'],
])('%j is called %s', (round, label) => {
  expect(formatComprehensiveRoundLabel(round)).toBe(label);
});

it.each([
  [[0, 100], ''],
  [[100, ''], '第2轮权重必填'],
  [[100.5, ''], '第1轮权重必须在0到100之间'],
  [[1, -1], '第2轮权重必须在0到100之间'],
  [['abc'], '第1轮权重必须在0到100之间'],
  [[0, '0'], '开启综合排行榜时，至少一个轮次权重必须大于0'],
  [[], '开启综合排行榜时，至少一个轮次权重必须大于0'],
])('weights %j: %s', (weights, message) => {
  const rounds = weights.map((weight, index) => ({ title: `第${index + 1}轮`, weight }));
  expect(validateComprehensiveRoundWeights(rounds, true)).toEqual({ valid: !message, message });
  expect(validateComprehensiveRoundWeights(rounds, false).valid).toBe(true);
});
