import type { GradeLevel, ScoreRule, SubmitRule } from '../../api';

/** "分数>=10" or "1<分数<10" */
export const scoreCondition = (rule: SubmitRule) =>
  rule.score_type === 1
    ? `分数${rule.express}${rule.score}`
    : `${rule.left_score}${rule.left_express}分数${rule.right_express}${rule.right_score}`;

/** How many players may get such a score, or the level of that name. */
export function countCondition(rule: SubmitRule, levels: GradeLevel[], scoreType: ScoreRule['score_type']) {
  const what = scoreType === 2 ? (levels.find(({ id }) => id === rule.level_id)?.name ?? '-') : '数量';
  return rule.number_type === 1
    ? `${what}${rule.signal}${rule.number}`
    : `${rule.left_number}${rule.left_signal}${what}${rule.right_signal}${rule.right_number}`;
}
