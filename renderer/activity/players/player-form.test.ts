import { expect, it } from 'vitest';
import type { ScorePlayer } from '../../api';
import { createPlayerForm } from './player-form';

it('keeps what a player says in a field that another window has designed since', () => {
  const fields = [{ id: 1, name: '姓名', column: 'column_1' }];
  const columns = [{ column: 'column_2', name: '学校', value: '一中' }];
  expect(createPlayerForm(fields, { columns } as ScorePlayer)).toMatchObject({ column_1: '', column_2: '一中' });
});
