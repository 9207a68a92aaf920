import { expect, it } from 'vitest';
import { normalizeComprehensiveRankingSettings, serializeComprehensiveRankingSettings } from './combined-ranking';

it.each([
  ['2,1', 3, ['2', '1'], 3],
  ['3,1,1', '2', ['1'], 2],
  ['', 5, ['1'], 1],
  [undefined, undefined, ['1'], 1],
])('reads the stored rules %j with mode %j', (comp_sort_rule, comp_rank_mode, sortRules, rankMode) => {
  expect(normalizeComprehensiveRankingSettings({ comp_sort_rule, comp_rank_mode } as never)).toEqual({ sortRules, rankMode });
});

it.each([
  [['2', '1'], 1, true, { valid: true, comp_sort_rule: '2,1', comp_rank_mode: 1 }],
  [[], 0, true, { valid: false, message: '请至少选择一条综合排行榜同分排序规则' }],
  [['1'], 0, true, { valid: false, message: '请选择综合排行榜排名模式' }],
  [[], 2, false, { valid: true, comp_sort_rule: '', comp_rank_mode: 2 }],
])('stores the rules %j with mode %j, ranking on: %j', (rules, mode, enabled, stored) => {
  expect(serializeComprehensiveRankingSettings(rules, mode, enabled)).toEqual(stored);
});
