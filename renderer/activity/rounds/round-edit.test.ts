import { expect, it } from 'vitest';
import { buildRoundEditPayload, createRoundEditState } from './round-edit';

it('adds a round under id 0 and changes one under its own', () => {
  expect(buildRoundEditPayload({ ...createRoundEditState(), title: '复赛' })).toEqual({ id: 0, title: '复赛' });
  expect(buildRoundEditPayload(createRoundEditState({ id: 7, title: '决赛' }))).toEqual({ id: 7, title: '决赛' });
});

it.each([0, -1, 1.5, undefined])('never adds a round in place of changing one with the id %j', (id) => {
  expect(() => buildRoundEditPayload(createRoundEditState({ id, title: '决赛' }))).toThrow('轮次ID无效，请关闭弹窗后重新编辑');
});
