import type { LocalConnection } from '@/bridge/channels/windows';
import type { Platform } from '../platform';
import { checkRuntimeAddress } from '../windows/addresses';

/** The page needs no longer; it says nothing when it is done. */
const OPEN_FOR = 60_000;

/**
 * Runtime pages keep their logs in the browser that showed them. Their log page, opened there once more, hands them to the scoring
 * service; the user has no need to see it.
 */
export async function gatherLogs(platform: Platform, address: string, connection: LocalConnection | undefined): Promise<void> {
  const allow = (url: string) => checkRuntimeAddress(url, connection) !== undefined;
  if (!allow(address)) throw new Error('只能打开本地服务的日志页面');
  const window = await platform.createWindow({
    url: address,
    access: 'external',
    channels: [],
    allow,
    bounds: { left: 0, top: 0, width: 520, height: 720 },
    show: false,
  });
  const timer = setTimeout(() => void window.close(), OPEN_FOR);
  window.on('closed', () => clearTimeout(timer));
}
