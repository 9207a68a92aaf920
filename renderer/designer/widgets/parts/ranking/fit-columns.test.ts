import { expect, it } from 'vitest';
import { fitColumns } from './fit-columns';
import { initTableColumns, totalWidth } from './ranking';

const fieldsOf = (activity: number) => [{ column: `column_${activity}`, name: '选手姓名' }];
const fit = (activity: number) => (stored: ReturnType<typeof initTableColumns>) => initTableColumns(stored, fieldsOf(activity));

it('fits a template from another activity, also where it takes the place of a ranking with as many columns', () => {
  const look = { tableColumnList: fit(9)([]).map((column) => ({ ...column, fontSize: 52 })) };
  fitColumns(look, fit(1), true);
  expect(look.tableColumnList.map(({ column, fontSize }) => `${column} ${fontSize}`)).toEqual([
    'rank 52',
    'column_1 52',
    'score 52',
  ]);
});

it('fills the table again where the other activity had more columns', () => {
  const more = initTableColumns([], [...fieldsOf(9), { column: 'column_10', name: '参赛曲目' }]);
  const look = { tableColumnList: more };
  fitColumns(look, fit(1), false);
  expect(look.tableColumnList).toHaveLength(3);
  expect(totalWidth(look.tableColumnList)).toBeCloseTo(100);
});

it('leaves an emptied width alone at a step back', () => {
  const emptied = fit(1)([]).map((column) => ({ ...column, width: '' as const }));
  const look = { tableColumnList: emptied };
  fitColumns(look, fit(1), true);
  expect(look.tableColumnList).toBe(emptied);
  fitColumns(look, fit(1), false);
  expect(look.tableColumnList).not.toBe(emptied);
});
