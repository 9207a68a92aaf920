import { expect, it } from 'vitest';
import { shownAddress, storedAddress } from './stored-addresses';

it.each([
  ['upload/files/a.png', '/upload/files/a.png'],
  ['/upload/files/a.png', '/upload/files/a.png'],
  ['http://localhost:3018/upload/files/a.png', '/upload/files/a.png'],
  ['saas/resource/a.png', 'saas/resource/a.png'],
  ['https://example.org/a.png', 'https://example.org/a.png'],
  ['#chapter', '#chapter'],
])('keeps %s as %s', (address, stored) => {
  expect(storedAddress(address)).toBe(stored);
  if (/upload/.test(stored)) expect(shownAddress(stored)).toBe('http://localhost:3018/upload/files/a.png');
});
