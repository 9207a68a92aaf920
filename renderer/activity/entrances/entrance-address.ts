import { appConfig } from '../../config';
import type { Id } from '../../api';
import { buildLocalRuntimeUrl, type RuntimePlatform } from '../../lib/runtime-address';
import { useRootStore } from '../../stores/root';

/** Builds addresses of runtime pages for other devices. They change with the network that the operator chooses. */
export function useEntranceAddress() {
  const root = useRootStore();
  root.readLanAddresses().catch((error) => console.warn('本机网络地址读取失败', error));

  return (platform: keyof typeof RuntimePlatform, route: string, acid: Id, more: { round_id?: Id; disp_pub?: 1 } = {}) =>
    buildLocalRuntimeUrl({
      origin: `http://${root.lanAddress}:${appConfig.port}`,
      platform,
      route,
      query: { acid, l: 'a', ...more },
    });
}
