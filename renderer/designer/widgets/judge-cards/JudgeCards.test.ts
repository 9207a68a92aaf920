import { mount } from '@vue/test-utils';
import { expect, it, vi } from 'vitest';
import { reactive } from 'vue';
import { screen } from '.';
import JudgeCards from './JudgeCards.vue';

const rule = { score_rule_type: 1, judge_groups: [{ id: 7, name: '专业评委' }], judges: [{ name: '陆怀瑾', group_id: 7 }] };
vi.mock('../../../stores/score/rule', () => ({ rules: () => rule, roundDetail: () => ({ rule }) }));
vi.mock('../../engine/designer', () => ({ useDesigner: () => ({ complete: (_: object, fill: () => void) => fill() }) }));

it('gives up a group that the rule no longer has, and no other', () => {
  const kept = [7, '7', 8, 'public'].map((groupId) => {
    const widget = reactive({ ...structuredClone(screen.defaults), params: { groupId } });
    mount(JudgeCards, { props: { widget: widget as never } });
    return widget.params.groupId;
  });
  expect(kept).toEqual([7, '7', '', '']);
});
