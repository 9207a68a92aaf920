import { expect, it } from 'vitest';
import type { StoredDesign } from './design-document';
import { renameIds } from './named-ids';

const newIds = {
  rounds: new Map([['7', 107]]),
  judge_groups: new Map([['7', 207]]),
  sections: new Map([['7', 307]]),
  dims: new Map([['7', 407]]),
};

it.each([
  ['{"column":"round7"}', '{"column":"round107"}'],
  ['{"column":"judge_group_7"}', '{"column":"judge_group_207"}'],
  ['{"groupId":7}', '{"groupId":207}'],
  ['{"groupId":"7"}', '{"groupId":"207"}'],
  ['{"bindField":"groupScore","bindId":7}', '{"bindField":"groupScore","bindId":207}'],
  ['{"bindField":"groupMaxScore","bindId":"7-7"}', '{"bindField":"groupMaxScore","bindId":"207-7"}'],
  ['{"bindField":"additionalScore","bindId":7}', '{"bindField":"additionalScore","bindId":307}'],
  ['{"bindField":"dimScore","bindId":7}', '{"bindField":"dimScore","bindId":407}'],
  ['{"7":{"onLevel":1},"8":{"onLevel":0}}', '{"407":{"onLevel":1},"8":{"onLevel":0}}'],
  ...['{"bindField":"maxScore","bindId":7}', '{"column":"column_7"}', '{"width":7}'].map((other) => [other, other]),
])('makes %s in a page to %s', (before, after) => {
  const rename = (page_content: StoredDesign['page_content']) => renameIds({ page_content } as StoredDesign, newIds).page_content;
  expect(rename([JSON.parse(before)])).toEqual([JSON.parse(after)]);
  expect(rename([before])).toEqual([after]);
  expect(rename(JSON.stringify([before]))).toBe(JSON.stringify([after]));
});
