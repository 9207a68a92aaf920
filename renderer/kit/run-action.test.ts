import { beforeEach, expect, it } from 'vitest';
import { ServiceError } from '../api';
import { runAction } from './run-action';

const seen: string[] = [];
beforeEach(() => void (seen.length = 0));

const fail = (code?: number) => () => Promise.reject(new ServiceError('操作失败', code));

it.each([
  ['a success', async () => 'saved', ['saved', 'read again']],
  ['a lost answer', fail(), ['read again']],
  ['a refusal', fail(1), ['read again']],
])('after %s', async (_, request, expected) => {
  await runAction({ request, done: (answer) => seen.push(answer), reload: () => seen.push('read again') });
  expect(seen).toEqual(expected);
});

it('frees the window after a lost answer, though the service is still silent when asked again', async () => {
  await runAction({ lock: true, request: fail(), reload: () => new Promise(() => {}) });
  const key = new KeyboardEvent('keydown', { cancelable: true });
  dispatchEvent(key);
  expect(key.defaultPrevented).toBe(false);
});
