import type { LocalConnection } from '@/bridge/channels/windows';
import type { Platform } from '../platform';
import { checkRuntimeAddress } from '../windows/addresses';

/** The log page says nothing when it is done, but needs no longer than this. */
const OPEN_FOR = 60_000;

/**
 * Runtime pages keep their logs in the browser that showed them. The scoring service's log page, opened unseen in the same browser,
 * uploads them. It reads only what was logged under its own address, and an open window keeps the address that it was opened with, also
 * when the network has changed since. So the log page opens at `address` and at those of all open runtime pages.
 */
export async function gatherLogs(platform: Platform, address: string, connection: LocalConnection | undefined): Promise<void> {
  const check = (url: string) => checkRuntimeAddress(url, connection);
  const logPage = check(address);
  if (!logPage) throw new Error('只能打开本地服务的日志页面');
  const hosts = [...platform.windows].flatMap(({ url }) => check(url)?.host ?? []);
  for (const host of new Set([...hosts, logPage.host])) {
    logPage.host = host;
    const window = await platform.createWindow({
      url: logPage.href,
      access: 'external',
      channels: [],
      allow: (url) => check(url) !== undefined,
      bounds: { left: 0, top: 0, width: 520, height: 720 },
      show: false,
    });
    const timer = setTimeout(() => void window.close(), OPEN_FOR);
    window.on('closed', () => clearTimeout(timer));
  }
}
