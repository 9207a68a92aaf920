import type { JudgeGroup } from './rules';

/** Rule types with judge groups: with a weight each, or all valid scores together. */
const WEIGHTED = 1;
const UNWEIGHTED = 4;

/** Rule types come as numbers or as text. */
type RuleType = number | string | null | undefined;

export const isGroupWeightRule = (type: RuleType) => Number(type) === WEIGHTED;
export const isGroupedScoreRule = (type: RuleType) => isGroupWeightRule(type) || Number(type) === UNWEIGHTED;

/** A table's columns for judge groups, without the weight where it doesn't count. */
export const getGroupColumns = <Column extends { prop: string }>(columns: Column[], type: RuleType): Column[] =>
  columns.filter(({ prop }) => prop !== 'weight' || isGroupWeightRule(type));

/** The group as it is saved: where no weight is asked for, there still has to be one. */
export function prepareGroupPayload<Group extends Partial<JudgeGroup>>(group: Group, weightShown: boolean): Group {
  const isEmpty = group.weight === undefined || group.weight === null || group.weight === '';
  return !weightShown && isEmpty ? { ...group, weight: '0' } : { ...group };
}

export const hasConfiguredGroupWeight = (weight: number | string | null | undefined) =>
  Number(weight) > 0 && Number.isFinite(Number(weight));

export const hasCompleteGroupWeights = (groups: Partial<JudgeGroup>[]) =>
  groups.every(({ weight }) => hasConfiguredGroupWeight(weight));
