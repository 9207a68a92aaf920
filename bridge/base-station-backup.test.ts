import { expect, it } from 'vitest';
import {
  backupFilename,
  containsPairingCode,
  createBackupSnapshot,
  normalizeBackup,
  restoreEntries,
} from './base-station-backup';

const time = new Date(2026, 0, 2, 3, 4, 5);

it('keeps what a station answered, and writes back what can be written, its number last', () => {
  const backup = createBackupSnapshot('3', { 9: 3, 1: '2', 5: '02-00', 12: 4071, 4: 'FAIL', 33: 'BS-32' }, time);
  expect(backup).toEqual({
    baseID: 3,
    backupTime: '2026-01-02 03:04:05',
    params: { 9: '3', 1: '2', 5: '02-00', 12: '4071', 4: 'FAIL' },
  });
  expect(normalizeBackup(JSON.parse(JSON.stringify(backup)))).toEqual(backup);
  expect(containsPairingCode(backup)).toBe(true);
  expect(restoreEntries(backup.params)).toEqual([
    { paramId: 1, value: '2' },
    { paramId: 12, value: '4071' },
    { paramId: 9, value: '3' },
  ]);
});

it('reads a parameter however its number is written', () => {
  expect(normalizeBackup({ baseID: '2', backupTime: '', params: { '01': 3, 40: null } })).toEqual({
    baseID: 2,
    backupTime: '',
    params: { 1: '3' },
  });
});

it.each([
  null,
  [],
  { baseID: 1, params: { 1: '1' } },
  { baseID: 0, backupTime: '', params: { 1: '1' } },
  { baseID: 1, backupTime: '' },
  { baseID: 1, backupTime: '', params: { 1: null } },
  { baseID: 1, backupTime: '', params: { 1: ['1'] } },
  { baseID: 1, backupTime: '', params: { 5: '02-00', 10: '1', 11: '2' } },
])('refuses %j', (record) => {
  expect(() => normalizeBackup(record)).toThrow('备份文件格式不正确');
});

it.each([
  ['a/b:c.', '基站备份-a-b-c-20260102-030405.json'],
  [' .. ', '基站备份-3-20260102-030405.json'],
  [undefined, '基站备份-3-20260102-030405.json'],
])('names the file of station %j', (name, filename) => {
  expect(backupFilename({ baseId: 3, name }, time)).toBe(filename);
});
