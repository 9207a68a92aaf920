import { expect, it } from 'vitest';
import { fitPlayerFields } from './player-fields';

it('keeps looks with their fields, whatever these are called now, and places new ones one after another', () => {
  const stored = [
    { id: 2, column: 'song', name: '曲目', size: 40, place: 7 },
    { id: 9, column: 'gone', name: '旧', size: 50, place: 8 },
  ];
  const fields = [
    { id: 1, column: 'name', name: '姓名' },
    { id: 2, column: 'song', name: '参赛曲目' },
    { id: 3, column: 'team', name: '学院' },
  ];
  expect(fitPlayerFields(stored, fields, (place) => ({ size: 24, place }))).toEqual([
    { id: 1, column: 'name', name: '姓名', size: 24, place: 0 },
    { id: 2, column: 'song', name: '参赛曲目', size: 40, place: 7 },
    { id: 3, column: 'team', name: '学院', size: 24, place: 1 },
  ]);
});

it('takes over the looks of a template from another activity', () => {
  const stored = [
    { id: 91, column: 'column_91', name: '曲目', size: 40 },
    { id: 92, column: 'column_92', name: '姓名', size: 60 },
  ];
  const fields = [
    { id: 1, column: 'column_1', name: '姓名' },
    { id: 2, column: 'column_2', name: '参赛曲目' },
  ];
  expect(fitPlayerFields(stored, [], () => ({ size: 24 }))).toBe(stored); // as long as there are no fields
  expect(fitPlayerFields(stored, fields, () => ({ size: 24 }))).toEqual([
    { ...fields[0], size: 60 },
    { ...fields[1], size: 40 },
  ]);
});
