import { expect, it } from 'vitest';
import { convertIntlPhone, instanceIntlPhone, parseIntlPhone } from './phone';

it('takes international numbers apart and puts them together', () => {
  expect(convertIntlPhone('+852-12345678', true)).toEqual({ phone_intl: '852', phone: '12345678' });
  expect(convertIntlPhone('+852-12345678', false)).toEqual({ phone_intl: '86', phone: '12345678' });
  expect(convertIntlPhone('13800000000', true)).toEqual({ phone_intl: '86', phone: '13800000000' });
  expect(convertIntlPhone('', true)).toEqual({ phone_intl: '86', phone: undefined });
  expect(parseIntlPhone({ phone: '12345678', phone_intl: '852' }, true)).toBe('+852-12345678');
  expect(parseIntlPhone({ phone: '12345678', phone_intl: '852' }, false)).toBe('12345678');
});

it.each([
  ['13800000000', '86', true, true],
  ['12800000000', '86', true, false],
  ['1380000000', '852', false, false],
  ['12345678', '852', true, true],
  ['1234', '852', true, false],
])('checks %s', (phone, phone_intl, international, valid) => {
  expect(instanceIntlPhone({ phone, phone_intl }, international)).toBe(valid);
});
