import type { ConnectionReport } from '@/bridge/keypad-hardware';

export type ConnectionOutcome = 'connected' | 'lost' | 'unknown';

/** "lost" also stands for an attempt that failed. Some workers only send `info`, some only `connected`. */
export function connectionOutcome({ connected, info }: Partial<ConnectionReport>): ConnectionOutcome {
  if (connected === false) return 'lost';
  if (connected === true || String(info) === '1') return 'connected';
  return String(info) === '2' ? 'lost' : 'unknown';
}
