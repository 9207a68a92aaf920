import { setTimeout as delay } from 'node:timers/promises';
import { expect, it } from 'vitest';
import { shutDown } from './shut-down';

it('ends the scoring service after all that still needs it, whatever fails before', async () => {
  const log: string[] = [];
  const step = (name: string, failure?: string) => async () => {
    log.push(name);
    await delay(5);
    if (failure) throw new Error(failure);
    log.push(`${name} ended`);
  };
  const failures = await shutDown({
    updateDownloader: { dispose: () => void log.push('downloader') },
    gateway: { stop: step('gateway') },
    keypads: { dispose: step('keypads', 'no answer') },
    delivery: { dispose: step('delivery') },
    agent: { destroy: () => void log.push('agent') },
    backend: { connection: undefined, exited: Promise.resolve(), stop: step('backend', 'still there') },
  });
  expect(failures.map(({ message }) => message)).toEqual(['no answer', 'still there']);
  expect(log.slice(0, 3)).toEqual(['downloader', 'gateway', 'keypads']);
  expect(log.filter((entry) => !/downloader|gateway/.test(entry))).toEqual([
    'keypads',
    'delivery',
    'delivery ended',
    'agent',
    'backend',
  ]);
});

it('ends what a broken start has left', async () => {
  expect(await shutDown({})).toEqual([]);
});
