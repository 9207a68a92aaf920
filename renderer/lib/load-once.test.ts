import { expect, it, vi } from 'vitest';
import { useLatest } from './latest';
import { loadOnce } from './load-once';

it('shares one load and forgets a failed one', async () => {
  const fetch = vi.fn().mockRejectedValueOnce(new Error('断网')).mockResolvedValue('数据');
  const [first, second] = [loadOnce('a', fetch), loadOnce('a', fetch)];
  await expect(first).rejects.toThrow('断网');
  await expect(second).rejects.toThrow('断网');
  expect(await loadOnce('a', fetch)).toBe('数据');
  expect(await loadOnce('a', fetch)).toBe('数据');
  expect(fetch).toHaveBeenCalledTimes(2);
});

it('tells an overtaken request from the latest', () => {
  const begin = useLatest();
  const [isFirst, isSecond] = [begin(), begin()];
  expect([isFirst(), isSecond()]).toEqual([false, true]);
});
