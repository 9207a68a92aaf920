import { expect, it } from 'vitest';
import type { BaseStationEntry } from '@/bridge/channels/hardware';
import { createKeypadServiceState, mergeBaseStationEvent, mergeBaseStationSnapshot } from './keypad-service';

const entry = (baseId: number, more: Partial<BaseStationEntry> = {}): BaseStationEntry => ({
  baseId,
  connectionMode: 1,
  connected: true,
  ...more,
});
const texts = (rows: ReturnType<typeof mergeBaseStationSnapshot>) =>
  rows.map(({ displayName, statusText, actionText }) => `${displayName} ${statusText} ${actionText}`);

it('counts only a plain "true" as running', () => {
  expect(createKeypadServiceState({ initialized: true })).toMatchObject({ running: true, statusText: '运行中' });
  expect(createKeypadServiceState({ initialized: 'true' as never })).toMatchObject({ running: false, actionText: '启动' });
});

it('lists stations by their number and names them by the one that is set in them', () => {
  const rows = mergeBaseStationSnapshot(
    [],
    [entry(3, { configuredBaseId: ' 7 ' }), entry(-1), entry(1.5), entry(2, { connectionMode: 2, configuredBaseId: ' ' })],
  );
  expect(texts(rows)).toEqual(['基站2 已连接(TCP/IP) 断开', '基站7 已连接(USB) 断开']);
});

it('keeps a lost station in the list until it is back, and no other', () => {
  const both = mergeBaseStationSnapshot([], [entry(1, { name: 'Stage' }), entry(2)]);
  const lost = mergeBaseStationEvent(both, { type: 'connection', baseId: '1', connected: false });
  expect(texts(lost)).toEqual(['基站1 已断开 重连', '基站2 已连接(USB) 断开']);

  expect(texts(mergeBaseStationSnapshot(lost, []))).toEqual(['基站1 已断开 重连']);

  const back = mergeBaseStationEvent(lost, { type: 'connection', baseId: 1, info: 1 });
  expect(back[0]).toMatchObject({ connected: true, connectionMode: 1, name: 'Stage' });
});

it('knows a station that is back under a new number', () => {
  const known = mergeBaseStationSnapshot([], [entry(1, { serialNumber: '2460010001' })]);
  const lost = mergeBaseStationEvent(known, { type: 'connection', baseId: 1, connected: false });
  expect(texts(mergeBaseStationSnapshot(lost, [entry(7, { serialNumber: '2460010001' })]))).toEqual(['基站7 已连接(USB) 断开']);
});

it.each([
  [
    'a new station',
    { type: 'connection', baseId: 5, info: '1', mode: 2 },
    ['基站2 已连接(USB) 断开', '基站5 已连接(TCP/IP) 断开'],
  ],
  ['no station', { type: 'connection', baseId: 'x', connected: true }, ['基站2 已连接(USB) 断开']],
  ['something else', { type: 'hdParam', baseId: 2, mode: 8 }, ['基站2 已连接(USB) 断开']],
] as const)('takes an event about %s', (_subject, event, expected) => {
  expect(texts(mergeBaseStationEvent(mergeBaseStationSnapshot([], [entry(2)]), event))).toEqual(expected);
});
