import { expect, it } from 'vitest';
import { stateOf } from './period';

const DAY = 86_400_000;

it.each([
  ['no end', { startTime: 5, endTime: 0 }, 9, 2, '00 00 00 00'],
  ['before it', { startTime: 3 * DAY, endTime: 4 * DAY }, DAY - 61_000, 0, '02 00 01 01'],
  ['at its start', { startTime: DAY, endTime: 2 * DAY }, DAY, 0, '00 00 00 00'],
  ['during it', { startTime: 0, endTime: 200 * DAY }, 1_500, 1, '199 23 59 58'],
  ['at its end', { startTime: 0, endTime: DAY }, DAY, 1, '00 00 00 00'],
  ['after it', { startTime: 0, endTime: DAY }, DAY + 1, 2, '00 00 00 00'],
])('%s', (_, period, now, state, cells) => {
  expect(stateOf(period, now)).toEqual({ state, cells: cells.split(' ') });
});
