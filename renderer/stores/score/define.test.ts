import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { watchEffect } from 'vue';
import { ServiceError } from '../../api';
import { scoreData } from './define';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([
  ['again by itself when there was no answer', undefined, 2],
  ['no more after a refusal, until it is asked anew', 1, 1],
])('fetches %s', async (_, code, times) => {
  const fetch = vi.fn(() => Promise.reject(new ServiceError('操作失败', code)));
  const read = scoreData(`players ${code}`, fetch);
  watchEffect(() => void read());
  await vi.advanceTimersByTimeAsync(5000);
  expect(fetch).toHaveBeenCalledTimes(times);
  read();
  expect(fetch).toHaveBeenCalledTimes(2);
});
