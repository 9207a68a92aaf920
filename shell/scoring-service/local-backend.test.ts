import { once } from 'node:events';
import http from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { LocalBackend, type LocalBackendOptions } from './local-backend';
import { checkReadiness } from './readiness';

/** A real process that runs a line of JavaScript in place of the service. */
const backend = (script: string, options: Partial<LocalBackendOptions> = {}) =>
  new LocalBackend({
    executable: process.execPath,
    command: [process.execPath, '-e', script],
    readinessCheck: async () => true,
    ...options,
  });
const RUNS_ON = 'setInterval(() => {}, 1000)';

describe('the supervisor of the scoring service', () => {
  const started: LocalBackend[] = [];
  const track = (service: LocalBackend) => (started.push(service), service);
  afterEach(async () => {
    vi.useRealTimers();
    await Promise.all(started.splice(0).map((service) => service.stop()));
  });

  it('has a connection from readiness to stop, and a stop is no unexpected exit', async () => {
    const onUnexpectedExit = vi.fn();
    const answers = [false, true];
    const service = track(backend(RUNS_ON, { onUnexpectedExit, readinessCheck: async () => answers.shift()! }));
    const starting = service.start();
    expect(service.start()).toBe(starting);
    expect(service.connection).toBeUndefined();
    expect(await starting).toEqual({ baseURL: 'http://localhost:3018/', port: 3018 });
    expect(service.connection).toEqual(await starting);

    const stopping = service.stop();
    expect(service.stop()).toBe(stopping);
    await stopping;
    expect(service.connection).toBeUndefined();
    expect(onUnexpectedExit).not.toHaveBeenCalled();
  });

  it('gives the service its token, its surroundings and the argument "master"', async () => {
    const script = `process.stderr.write([process.env.VI_ZUREV_STARTUP_TOKEN, process.env.EXTRA, process.argv[1]].join()); process.exit(3)`;
    const service = backend(script, { startupToken: 'token', environment: { EXTRA: 'more' }, readinessCheck: async () => false });
    await expect(service.start()).rejects.toThrow('本地服务已退出 (3): token,more,master');
  });

  it.each([
    ['ends before it is ready', 'console.error("port taken"); process.exit(1)', {}, '本地服务已退出 (1): port taken'],
    ['cannot be started', '', { command: ['/no/such/program'] as const }, 'ENOENT'],
  ])('fails the start when the service %s', async (_, script, options, message) => {
    await expect(backend(script, { readinessCheck: async () => false, ...options }).start()).rejects.toThrow(message);
  });

  it('gives up on a service that never gets ready, and ends it', async () => {
    vi.useFakeTimers({ toFake: ['performance'] });
    let probes = 0;
    const readinessCheck = async () => {
      if (++probes === 2) vi.advanceTimersByTime(30_001);
      return false;
    };
    const service = backend(RUNS_ON, { readinessCheck });
    await expect(service.start()).rejects.toThrow('本地服务启动超时');
    await service.stop();
  });

  it('reports an exit that nobody asked for with the last words of the service', async () => {
    const onUnexpectedExit = vi.fn();
    const service = backend('setTimeout(() => { console.error("x".repeat(9000) + "disk full"); process.exit(7) }, 100)', {
      onUnexpectedExit,
    });
    await service.start();
    await vi.waitFor(() => expect(onUnexpectedExit).toHaveBeenCalledOnce(), 5000);
    const { message } = onUnexpectedExit.mock.calls[0][0] as Error;
    expect(message).toMatch(/^本地服务已退出 \(7\): x+disk full$/);
    expect(message.length).toBeLessThan(8100);
    expect(service.connection).toBeUndefined();
    await service.stop();
  });

  it('fails a start that is stopped half-way', async () => {
    const service = backend(RUNS_ON, { readinessCheck: async () => false });
    const starting = service.start();
    const failure = expect(starting).rejects.toThrow('本地服务已退出 (SIGTERM)');
    await service.stop();
    await failure;
  });
});

describe('checkReadiness', () => {
  const ready =
    (body: unknown, status = 200) =>
    (response: http.ServerResponse) =>
      void response.writeHead(status).end(typeof body === 'string' ? body : JSON.stringify(body));

  it.each([
    ['the service it asks for', ready({ ready: true, startup_token: 'mine' }), true],
    ['a service of an earlier run', ready({ ready: true, startup_token: 'old' }), false],
    ['one that is still loading', ready({ ready: false, startup_token: 'mine' }), false],
    ['an error', ready({ ready: true, startup_token: 'mine' }, 503), false],
    ['something else', ready('<html>'), false],
    ['null', ready('null'), false],
    ['a broken answer', (response: http.ServerResponse) => void response.write('{', () => response.destroy()), false],
    ['silence', () => {}, false],
  ])('knows the service it started: %s', async (_, answer, expected) => {
    const server = http.createServer((_request, response) => answer(response)).listen(0);
    await once(server, 'listening');
    try {
      expect(await checkReadiness('mine', 'localhost', (server.address() as AddressInfo).port, 1000)).toBe(expected);
    } finally {
      server.closeAllConnections();
      server.close();
    }
  });

  it('answers false when nobody listens', async () => {
    expect(await checkReadiness('mine', 'localhost', 1)).toBe(false);
  });
});
