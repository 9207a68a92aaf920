import { expect, it } from 'vitest';
import {
  getGroupColumns,
  hasCompleteGroupWeights,
  hasConfiguredGroupWeight,
  isGroupedScoreRule,
  isGroupWeightRule,
  prepareGroupPayload,
} from './judge-groups';

it.each([
  [1, true, true],
  ['1', true, true],
  [' 4', true, false],
  [2, false, false],
  ['', false, false],
  [null, false, false],
  [undefined, false, false],
])('rule type %j', (type, grouped, weighted) => {
  expect([isGroupedScoreRule(type), isGroupWeightRule(type)]).toEqual([grouped, weighted]);
});

it.each([
  ['', false],
  ['0', false],
  [-5, false],
  ['五', false],
  [null, false],
  ['0.5', true],
  [100, true],
])('weight %j', (weight, set) => {
  expect(hasConfiguredGroupWeight(weight)).toBe(set);
});

it('asks every group for a weight', () => {
  expect(hasCompleteGroupWeights([])).toBe(true);
  expect(hasCompleteGroupWeights([{ weight: 50 }, { weight: '' }])).toBe(false);
});

it('shows and fills in weights only where they count', () => {
  const columns = [{ prop: 'name' }, { prop: 'weight' }, { prop: 'num' }];
  expect(getGroupColumns(columns, 4).map(({ prop }) => prop)).toEqual(['name', 'num']);
  expect(getGroupColumns(columns, 1)).toEqual(columns);
  expect(prepareGroupPayload({ weight: '' }, false)).toEqual({ weight: '0' });
  expect(prepareGroupPayload({ weight: '' }, true)).toEqual({ weight: '' });
  expect(prepareGroupPayload({ weight: 30 }, false)).toEqual({ weight: 30 });
});
