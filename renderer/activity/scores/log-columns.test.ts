import { expect, it } from 'vitest';
import { identityOf } from './log-columns';

it.each([
  [0, '', true, '观众组'],
  [5, '专业评委', true, '专业评委'],
  [5, '', true, '专家组'],
  [5, '专业评委', false, '专家组'],
])('judge %i of the group "%s", rule with groups: %s', (judge_id, group_name, isGrouped, identity) => {
  expect(identityOf({ judge_id, group_name }, isGrouped)).toBe(identity);
});
