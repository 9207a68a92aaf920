import type { GradeLevel, RuleDimension, ScoreRule, SubmitRule } from '../../api';
import { flattenDimensions } from '../../api/dimensions';
import type { RuleForm } from './use-rule-tab';

/** A dimension as it is edited: in one list with all others, `pid` tells where it belongs. */
export type FlatDimension = Omit<RuleDimension, 'children'>;

/** The rule as the tab for judges edits it, with its lists instead of their texts. */
export type JudgeRuleForm = Omit<RuleForm, 'level' | 'submit_rule' | 'dims'> & {
  level: GradeLevel[];
  submit_rule: SubmitRule[];
  dims: FlatDimension[];
};

export const readJudgeRule = (rule: RuleForm): JudgeRuleForm => ({
  ...rule,
  level: parseList(rule.level),
  submit_rule: parseList(rule.submit_rule),
  dims: flattenDimensions(rule.dims),
});

export const writeJudgeRule = ({ level, submit_rule, dims, ...rule }: JudgeRuleForm): ScoreRule => ({
  ...rule,
  level: JSON.stringify(level),
  submit_rule: JSON.stringify(submit_rule),
  dims: dimensionTree(dims),
});

export const dimensionTree = (dims: FlatDimension[], parent = 0): RuleDimension[] =>
  dims.filter(({ pid }) => pid === parent).map((dimension) => ({ ...dimension, children: dimensionTree(dims, dimension.id) }));

const parseList = (text?: string) => (text ? JSON.parse(text) : []);

export const isMultiple = ({ judge_score_rule_type }: Pick<ScoreRule, 'judge_score_rule_type'>) => judge_score_rule_type === 2;
export const picksGrades = ({ score_type }: Pick<ScoreRule, 'score_type'>) => score_type === 2;

/** Judges and audience have a range of scores each. */
export const hasTwoRanges = ({ on_public, score_range_type }: Pick<ScoreRule, 'on_public' | 'score_range_type'>) =>
  on_public === 1 && score_range_type === 2;
