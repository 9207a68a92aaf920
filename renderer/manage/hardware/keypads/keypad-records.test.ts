import { expect, it } from 'vitest';
import { toDevicePayload, upsertDetectionRecord, upsertPairingRecord } from './keypad-records';

const report = { baseId: '1', keyId: '3', keySn: ' A1 ', mode: 5 };

it('registers a keypad with clean numbers', () => {
  expect(toDevicePayload(report, 'KP-10')).toEqual({
    keypad_sn: 'A1',
    keypad_id: 3,
    base_id: 1,
    keypad_model: 'KP-10',
    vendor: 'SunVote',
  });
});

it.each([{ keyId: 0 }, { keyId: 1.5 }, { baseId: 256 }, { baseId: -1 }, { keySn: '  ' }])('takes no keypad with %o', (fault) => {
  const rows = upsertDetectionRecord([], report);
  expect(toDevicePayload({ ...report, ...fault })).toBeUndefined();
  expect(upsertDetectionRecord(rows, { ...report, ...fault })).toBe(rows);
});

it('keeps one row for each keypad, in its first place', () => {
  let rows = upsertDetectionRecord([], report);
  rows = upsertDetectionRecord(rows, { ...report, keySn: 'B2' });
  rows = upsertDetectionRecord(rows, { ...report, keyId: 9 });
  expect(rows.map(({ keySn, keyId }) => [keySn, keyId])).toEqual([
    ['A1', 9],
    ['B2', 3],
  ]);
});

it('lists a keypad as paired only when it says so', () => {
  expect(upsertPairingRecord([], report, '19:30:00')).toMatchObject([{ keySn: 'A1', pairedAt: '19:30:00' }]);
  expect(upsertPairingRecord([], { ...report, mode: 4 }, '19:30:00')).toEqual([]);
});
