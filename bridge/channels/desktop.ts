import { request, sync } from './define';

/** What a page has to know of this installation before it can show anything. */
export interface Installation {
  version: string;
  /** Where pages send their requests to the scoring service: it accepts none from a page directly. Ends in "/". */
  serviceRelay: string;
  cloudAPI: string;
  cloudSocket: string;
  cloudEntry: string;
  mapServiceKey: string;
}

export const desktopChannels = {
  getInstallation: sync<void, Installation | null>('getInstallation', null),
  /** Network interface name → IPv4 address, loopback left out. */
  getLanAddresses: request<void, Record<string, string>>('getLanAddresses', {}),
};
