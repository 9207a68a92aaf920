import { expect, it } from 'vitest';
import { systemRiskInfo } from './system-risk';

it.each([
  ['win32', '6.1.7601', 'Windows 7'],
  ['win32', '6.3.9600', 'Windows 8.1'],
  ['win32', '6.0.6002', 'Windows 6.0.6002'],
  ['win32', '10.0.19045', undefined],
  ['win32', '', undefined],
  ['linux', '6.1.0', undefined],
])('%s %s', (platform, release, name) => {
  expect(systemRiskInfo({ userName: '', platform, release })).toBe(name);
});
