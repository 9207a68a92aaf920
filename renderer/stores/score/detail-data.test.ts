import { expect, it } from 'vitest';
import type { JudgeGroup, RuleDimension, ScoreRule } from '../../api';
import { buildDetailData } from './detail-data';

/** As they are stored: the field directly followed by the id. */
const keys = (rule: Partial<ScoreRule>, title: string) =>
  buildDetailData([{ column: 'column_1', name: '姓名' }], rule)
    .find((group) => group.title === title)!
    .list.map(({ field, id = '', name }) => `${field}${id} ${name}`);

const dims = [
  { id: 1, pid: 0, name: '演唱' },
  { id: 3, pid: 1, name: '音准' },
  { id: 4, pid: 1, name: '节奏' },
  { id: 2, pid: 0, name: '台风' },
] as RuleDimension[];
const judge_groups = [{ id: 7, name: 'A', max_min_type: 2, num: 1 } as JudgeGroup];

it.each<[string, Partial<ScoreRule>, string[]]>([
  ['选手信息', {}, ['playerInfocolumn_1 姓名']],
  ['统计得分', {}, ['judgeScore 评委组得分']],
  [
    '统计得分',
    { score_rule_type: 4, judge_groups, on_public: 1, on_base_score: 1 },
    ['groupScore7 A得分', 'judgeScore 评委组得分', 'playerScore 观众组得分', 'liveScore 现场得分', 'basicScore 基础分数'],
  ],
  [
    '最高最低分',
    { score_rule_type: 2, max_min_type: 2, num: '2', judge_groups },
    ['maxScore1 最高分1', 'maxScore2 最高分2', 'minScore1 最低分1', 'minScore2 最低分2'],
  ],
  ['最高最低分', { score_rule_type: 4, judge_groups }, ['groupMaxScore7-1 A最高分1', 'groupMinScore7-1 A最低分1']],
  ['最高最低分', { score_rule_type: 3, max_min_type: 2, num: 2 }, []],
  ['维度得分数据', { judge_score_rule_type: 2, dims }, ['dimScore3 音准', 'dimScore4 节奏', 'dimScore2 台风']],
  ['维度得分数据', { judge_score_rule_type: 1, dims }, []],
])('offers under %s for %j', (title, rule, expected) => expect(keys(rule, title)).toEqual(expected));
