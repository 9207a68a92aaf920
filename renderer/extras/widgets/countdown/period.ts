import { timeSecondFormat } from '../../../lib/time';

/** Which state a period is in (0 before, 1 during, 2 after it), and the days, hours, minutes and seconds until the next one. */
export function stateOf({ startTime, endTime }: { startTime: number; endTime: number }, now = Date.now()) {
  const state = !endTime || now > endTime ? 2 : now > startTime ? 1 : 0;
  const left = [startTime - now, endTime - now, 0][state];
  return { state, cells: timeSecondFormat(left / 1000, true, 4) };
}
