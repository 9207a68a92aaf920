import { mkdtemp, rm } from 'node:fs/promises';
import os from 'node:os';
import path from 'node:path';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { createFakePlatform, type FakePlatform } from '../platform/fake';
import { createFakeHardware } from './fake-hardware';
import { createSunVoteRuntime, type SunVoteRuntimeOptions } from './runtime';
import { createSunVoteWorkerProxy } from './worker-proxy';

let userData: string;
let platform: FakePlatform;
beforeEach(async () => {
  userData = await mkdtemp(path.join(os.tmpdir(), 'runtime-'));
  platform = createFakePlatform();
});
afterEach(() => rm(userData, { recursive: true }));

const create = (options: Partial<SunVoteRuntimeOptions> = {}) =>
  createSunVoteRuntime({
    userData,
    resources: '/resources',
    channels: platform.channels,
    isTrustedSender: ({ mainFrame }) => mainFrame,
    architecture: 'x64',
    createWorkerProxy: (settings) => createSunVoteWorkerProxy({ ...settings, forkWorker: createFakeHardware(1).fork }),
    ...options,
  });

it('offers the hardware to trusted pages and to callers that were let in otherwise', async () => {
  const runtime = create();
  const page = await platform.createWindow({ url: 'about:blank', access: 'app', allow: () => true });
  const binding = { acid: 5, judgeId: 9, keyId: 3, keySn: 'A1' };
  expect(await page.ask('qvScore:sunvote:saveBinding', binding)).toEqual({ ok: true, data: binding });
  expect(await runtime.invoke('listBindings', 5)).toEqual({ ok: true, data: [binding] });
  expect(await runtime.invoke('toString')).toEqual({ ok: false, message: '不支持的打分器操作' });
  const refused = { ok: false, message: '不允许的硬件调用来源' };
  expect(await page.ask('qvScore:sunvote:getStatus', undefined, { mainFrame: false })).toEqual(refused);

  expect(await page.ask('qvScore:sunvote:connect')).toMatchObject({ ok: true, data: { connected: true } });
  expect(await runtime.dispose()).toMatchObject({ initialized: false });
  expect(await runtime.dispose()).toMatchObject({ initialized: false });
  await expect(page.ask('qvScore:sunvote:getStatus')).rejects.toThrow('No channel');
});

it('needs a processor that the SDK was made for', () => {
  expect(() => create({ architecture: 'arm64' })).toThrow('SunVote SDK 不支持当前系统架构：arm64');
});
