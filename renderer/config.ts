import { desktopChannels } from '@/bridge/channels/desktop';
import { windowChannels, type LocalConnection } from '@/bridge/channels/windows';
import { askNow, inShellWindow } from '@/bridge/page';
import { name as symbol, productName as appName } from '@/package.json';

const DEFAULT_PORT = 3018;

let held: LocalConnection | undefined;

/** Where the scoring service listens. Asked once: a page lives shorter than the service. */
export function getLocalConnection(): LocalConnection {
  if (held) return held;
  const connection = askNow(windowChannels.getConnection, undefined);
  if (!connection?.baseURL || !connection.port) throw new Error('本地服务尚未就绪');
  return (held = connection);
}

const connection = inShellWindow() ? getLocalConnection() : undefined;
const installation = inShellWindow() ? askNow(desktopChannels.getInstallation, undefined) : null;
const port = connection?.port ?? DEFAULT_PORT;

/** Fixed for the life of the page. */
export const appConfig = {
  symbol,
  envTag: 'master',
  appName,
  version: installation?.version ?? '',
  installed: installation?.installed ?? true,
  port,
  /** Base of stored addresses of the scoring service. Requests go to `serviceRelay` instead. */
  baseAPI: connection?.baseURL ?? `http://localhost:${port}/`,
  serviceRelay: installation?.serviceRelay ?? `http://localhost:${port}/`,
  cloudAPI: installation?.cloudAPI ?? '',
  cloudSocket: installation?.cloudSocket ?? '',
  cloudEntry: installation?.cloudEntry ?? '',
  mapServiceKey: installation?.mapServiceKey ?? '',
  mapServiceScript: installation?.mapServiceScript ?? '',
  manual: installation?.manual ?? '',
  baseSocket: `ws://localhost:${port}/websocket/connect`,
  websocketEncrypt: true,
  /** The update feed's folder below the public resource base. */
  updateLink: installation?.updateLink ?? '',
  administrator: installation?.administrator ?? false,
} as const;
