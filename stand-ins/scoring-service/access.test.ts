import type { IncomingMessage } from 'node:http';
import { expect, it } from 'vitest';
import { mayCall } from './access';

it.each([
  ['127.0.0.1', 'POST /score_player/clear', true],
  ['::ffff:127.0.0.1', 'POST /score_player/clear', true],
  ['::1', 'GET /score_judge/getList', true],
  ['192.0.2.7', 'GET /score_round/getList', true],
  ['192.0.2.7', 'GET /score_judge/getList', false],
  ['::ffff:192.0.2.7', 'POST /api_score_console/keypadEvent', false],
  ['2001:db8::7', 'POST /__control', false],
])('%s calls %s: %s', (remoteAddress, endpoint, allowed) => {
  expect(mayCall({ socket: { remoteAddress } } as IncomingMessage, endpoint)).toBe(allowed);
});
