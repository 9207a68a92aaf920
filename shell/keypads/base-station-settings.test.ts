import { describe, expect, it } from 'vitest';
import { buildBaseStationSettingEntries, normalizeBaseStationSettings } from './base-station-settings';

const READ = { 1: '1', 2: 5, 4: null, 6: 'fail', 8: 'Stage', 9: '1', 18: '1', 19: '0', 33: 'BS-32' };
const settings = normalizeBaseStationSettings(READ);
const entries = (changes: unknown, read: object = {}) =>
  buildBaseStationSettingEntries(normalizeBaseStationSettings({ ...READ, ...read }), changes);

it('makes the form of what a station answered', () => {
  expect(settings.fields.channel).toEqual({
    key: 'channel',
    paramId: 2,
    label: '主信道',
    writable: true,
    supported: true,
    value: '5',
  });
  expect([settings.fields.ip, settings.fields.subnet, settings.fields.mac]).toMatchObject(
    Array(3).fill({ supported: false, value: '' }),
  );
  expect(settings.channelMax).toBe(32);
  expect(normalizeBaseStationSettings({ 2: '33' }).channelMax).toBe(80);
});

describe('what is written', () => {
  it.each([
    ['nothing for a value that stays', { name: ' Stage ', power: 1, ip: '' }, []],
    [
      'the new number last',
      { baseId: 7, name: 'Foyer' },
      [
        { paramId: 8, value: 'Foyer' },
        { paramId: 9, value: '7' },
      ],
    ],
    ['the set-up for serial numbers', { workingMode: '1', identificationMode: '1' }, [{ paramId: 19, value: '1' }]],
  ])('is %s', (_, changes, written) => {
    expect(entries(changes)).toEqual(written);
  });

  it.each([
    [[], '基站设置格式不正确'],
    [{ name: '台', volume: 1 }, '不支持的基站参数：volume'],
    [{ name: '台', mac: '' }, 'MAC 地址不允许修改'],
    [{ name: 'thirteen char' }, '基站名称不能超过 12 个英文字符'],
    [{ name: '主台' }, '基站名称只能使用英文字符'],
    [{ baseId: 33 }, '基站编号必须是 1-32 的整数'],
    [{ channel: 33 }, '主信道必须是 1-32 的整数'],
    [{ power: '4' }, '发射功率无效'],
    [{ identificationMode: 2 }, '识别模式无效'],
    [{ gateway: '10.0.0.256' }, '网关格式不正确'],
    [{ ip: '10.0.0.1' }, 'IP 地址在当前基站上不支持'],
  ])('is refused for %j', (changes, message) => {
    expect(() => entries(changes)).toThrow(message);
  });

  it('may be a channel up to 80 on a station that already uses a high one', () => {
    expect(entries({ channel: 80 }, { 2: 40 })).toEqual([{ paramId: 2, value: '80' }]);
    expect(() => entries({ channel: 81 }, { 2: 40 })).toThrow('主信道必须是 1-80 的整数');
    expect(buildBaseStationSettingEntries({ channel: 40 }, { channel: 80 })).toEqual([{ paramId: 2, value: '80' }]);
  });
});
