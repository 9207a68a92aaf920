import { expect, it, vi } from 'vitest';
import { clearConsolePasswordState, createConsolePasswordState, toggleConsolePassword } from './console-password';

const account = (opid: number, password_viewable = true) => ({ opid, password_viewable });

it('shows a password at the first click and hides it at the second', async () => {
  const state = createConsolePasswordState();
  const fetch = vi.fn(async () => 'secret');
  expect(await toggleConsolePassword(state, account(1), fetch)).toBe('revealed');
  expect(state).toMatchObject({ visiblePasswordId: 1, visiblePassword: 'secret', passwordLoadingId: undefined });
  expect(await toggleConsolePassword(state, account(1), fetch)).toBe('hidden');
  expect(state).toEqual(createConsolePasswordState());
  expect(await toggleConsolePassword(state, account(2, false), fetch)).toBe('unavailable');
  expect(fetch).toHaveBeenCalledTimes(1);
});

it('never shows a password beside another account, nor after everything was hidden', async () => {
  const state = createConsolePasswordState();
  let answerFirst = (_: string) => {};
  const first = toggleConsolePassword(state, account(1), () => new Promise((resolve) => (answerFirst = resolve)));
  expect(await toggleConsolePassword(state, account(2), async () => 'of 2')).toBe('revealed');
  answerFirst('of 1');
  expect(await first).toBe('stale');
  expect(state).toMatchObject({ visiblePasswordId: 2, visiblePassword: 'of 2' });

  const late = toggleConsolePassword(state, account(1), async () => 'of 1');
  clearConsolePasswordState(state);
  expect(await late).toBe('stale');
  expect(state.visiblePassword).toBe('');
});

it('passes a failure on and shows nothing', async () => {
  const state = createConsolePasswordState();
  await expect(toggleConsolePassword(state, account(1), () => Promise.reject(new Error('读取失败')))).rejects.toThrow('读取失败');
  expect(state).toEqual(createConsolePasswordState());
});
