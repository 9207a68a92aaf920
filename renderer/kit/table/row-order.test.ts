import { expect, it } from 'vitest';
import { moveRow, orderAfterDrop, refuseDrop } from './row-order';

const rows = [
  { id: 1, group: 'x', free: 1 },
  { id: 2, group: 'x', free: 0 },
  { id: 3, group: 'x', free: 1 },
  { id: 4, group: 'y', free: 1 },
];

it.each([
  [0, 2, '2,3,1,4'],
  [3, 0, '4,1,2,3'],
  [1, 1, '1,2,3,4'],
])('from place %i to %i: %s', (from, to, ids) => {
  const moved = moveRow(rows, from, to);
  expect(orderAfterDrop(moved, rows[from], 'id', {})).toEqual({ ids, data: moved });
});

it('covers the group and what can be dragged in it', () => {
  const rules = { groupDrag: true, groupKey: 'group', draggableKey: 'free' };
  const moved = moveRow(rows, 0, 2);
  expect(orderAfterDrop(moved, rows[0], 'id', rules)).toEqual({
    ids: '3,1',
    data: [rows[2], rows[0]],
    groupId: 'x',
    allData: moved,
  });
  expect(refuseDrop(rows[0], rows[2], rules)).toBeUndefined();
  expect(refuseDrop(rows[0], rows[1], rules)).toBe('该行不可拖拽');
  expect(refuseDrop(rows[0], rows[3], rules)).toBe('只能在同一分组内进行拖拽排序');
  expect(refuseDrop(rows[0], rows[3], { draggableKey: ({ id }: { id: number }) => id < 4 })).toBe('该行不可拖拽');
});
