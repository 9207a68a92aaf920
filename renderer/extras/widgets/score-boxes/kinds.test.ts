import { expect, it } from 'vitest';
import { BOXES_KINDS, rebuildEntryStyles } from './kinds';

const { boxes } = BOXES_KINDS['score-groupScore'];
const groups = [
  { id: 5, name: '专业评委' },
  { id: 6, name: '嘉宾评委' },
];

it('follows the rule and keeps what the user has placed', () => {
  const first = rebuildEntryStyles({}, groups, boxes);
  expect(first[6].titleStyle).toMatchObject({ content: '嘉宾评委得分', l: 0, t: 50, w: 250 });
  expect(first[6].scoreStyle).toMatchObject({ l: 260, t: 50, color: '#f00' });

  first[5].titleStyle.l = 700;
  const renamed = [
    { id: 5, name: '评委' },
    { id: 7, name: '媒体' },
  ];
  const next = rebuildEntryStyles({ ...first, public: first[6] }, renamed, boxes);
  expect(Object.keys(next)).toEqual(['5', '7', 'public']);
  expect(next[5].titleStyle).toMatchObject({ content: '专业评委得分', l: 700 });
});
