import { expect, it, vi } from 'vitest';
import type { QvScoreHardware } from '@/bridge/hardware';
import type { BaseStationFieldKey, BaseStationSettings } from '@/bridge/keypad-hardware';
import { getBaseStationView, withDuplicateBaseNumbers } from './base-stations';
import { runBaseStationOneClickConfiguration } from './one-click-configuration';
import { changedSettings, createSettingsForm } from './station-settings';

const station = (baseId: number, configuredBaseId?: string) => ({
  baseId,
  configuredBaseId,
  connectionMode: 1,
  connected: true as const,
});

it('asks for the brand before it looks for stations', () => {
  expect(getBaseStationView(0, [station(1)])).toBe('brand-required');
  expect(getBaseStationView(1, [])).toBe('empty');
  expect(getBaseStationView(1, [station(1)])).toBe('ready');
});

it('finds stations that are set to the same number', () => {
  const stations = [station(1), station(2, ' 1 '), station(3), station(4, ''), station(5, '')];
  expect(withDuplicateBaseNumbers(stations).map((one) => one.duplicateBaseNumber)).toEqual([true, true, false, false, false]);
});

it.each([
  [[], 'unchanged'],
  [[18], 'configured'],
])('one click that writes %o leaves the station %s', async (written, status) => {
  const saveBaseStationSettings = vi.fn(async () => ({ ok: true, data: { written, reconnected: false, baseId: 2 } }));
  const hardwareApi = { saveBaseStationSettings } as Partial<QvScoreHardware> as QvScoreHardware;
  const configuration = { hardwareApi, station: station(2), reload: async () => {} };
  expect(await runBaseStationOneClickConfiguration(configuration)).toEqual({ status });

  const reload = () => Promise.reject(new Error('断线'));
  await expect(runBaseStationOneClickConfiguration({ ...configuration, reload })).rejects.toThrow(
    '基站配置已写入，但信息刷新失败：断线',
  );
});

it('sends only settings that were changed and that the station knows', () => {
  const values = { name: 'Stage', baseId: '40', channel: '5', power: '1', workingMode: '1', identificationMode: '0', ip: '' };
  const fields = Object.fromEntries(
    ['name', 'baseId', 'channel', 'power', 'workingMode', 'identificationMode', 'ip', 'subnet', 'gateway'].map((key) => [
      key,
      { supported: key in values && key !== 'ip' },
    ]),
  ) as BaseStationSettings['fields'];
  const settings = { fields, values: values as Record<BaseStationFieldKey, string>, channelMax: 32 as const };
  const before = createSettingsForm(settings, station(1));
  expect(before).toMatchObject({ baseId: 40, channel: 5, power: '1' });
  expect(changedSettings(settings, before, { ...before })).toEqual({});
  expect(changedSettings(settings, before, { ...before, channel: 6, ip: '10.0.0.1' })).toEqual({ channel: 6 });
});
