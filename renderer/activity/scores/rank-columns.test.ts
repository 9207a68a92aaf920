import { expect, it } from 'vitest';
import type { ScoreRoundDetail } from '../../api';
import { createRankColumns, judgeScoreOf } from './rank-columns';

it('shows the parts of a score in the order in which they add up', () => {
  const rule = {
    judges: [{ judge_id: 7, name: '王老师' }],
    sections: [{ id: 3, name: '人气', sort: 1 }],
    on_base_score: 1,
    base_score_weight: 20,
    site_score_weight: 80,
  };
  const labels = (change: object = {}) => {
    const columns = createRankColumns({ rule: { ...rule, ...change } } as unknown as ScoreRoundDetail);
    return columns.map(({ label }) => label).slice(3, -2);
  };
  expect(labels()).toEqual(['选手信息', '王老师', '基础分数(20%)', '人气', '现场得分(80%)', '最终得分']);
  expect(labels({ on_base_score: 0 })).toEqual(['选手信息', '王老师', '人气', '最终得分']);
});

it.each([
  [{ total_score: 9.5, score: 8 }, 9.5],
  [{ total_score: 0 }, 0],
  [{ total_score: null, score: 8 }, 8],
  [{ total_score: '', score: 8 }, '--'],
  [{}, '--'],
])('of %j shows %s', (given, shown) => {
  expect(judgeScoreOf({ judge_logs: [{ judge_id: 7, ...given }] }, 7)).toBe(shown);
  expect(judgeScoreOf({ logs: [{ judge_id: 7, ...given }] }, 7)).toBe(shown);
  expect(judgeScoreOf({ judge_logs: [{ judge_id: 7, ...given }] }, 8)).toBe('--');
});
