import { type LocalConnection, windowChannels, windowEvents } from '@/bridge/channels/windows';
import { singleFlight } from '../lib/promises';
import type { Platform } from '../platform';
import { isRendererPath } from './addresses';
import { listDisplays } from './displays';
import type { createExternalWindows } from './external-windows';
import type { WindowRegistry } from './registry';
import type { OpenRendererWindow } from './renderer-windows';
import type { ChannelServer } from './serve-channels';

export interface WindowChannelsOptions {
  platform: Platform;
  registry: WindowRegistry;
  openRendererWindow: OpenRendererWindow;
  openExternalWindow: ReturnType<typeof createExternalWindows>;
  getConnection(): LocalConnection | undefined;
}

/** What pages can do with windows. */
export function serveWindowChannels(server: ChannelServer, options: WindowChannelsOptions) {
  const { platform, registry, openRendererWindow, openExternalWindow, getConnection } = options;

  server.on(windowChannels.getConnection, () => getConnection() ?? null);
  // Each picture of a screen takes a program of its own: whoever asks meanwhile gets the same ones.
  server.on(
    windowChannels.listDisplays,
    singleFlight(() => listDisplays(platform)),
  );

  server.on(windowChannels.createRendererWindow, async (request, { window }) => {
    if (isRendererPath(request?.path)) await openRendererWindow(request, window);
  });
  server.on(windowChannels.createExternalWindow, (request, { window }) => openExternalWindow(request, window));
  server.on(windowChannels.openMainRoute, async (request) => {
    if (isRendererPath(request?.path)) await openRendererWindow({ path: request.path, params: request.query });
  });
  server.on(windowChannels.closeWindow, async (name, { window }) => {
    if (name !== 'main' && name === registry.of(window)?.scoreWindowName) await window.close();
  });

  server.on(windowChannels.fullScreenTrigger, (on, { window }) =>
    window.setFullScreen(typeof on === 'boolean' ? on : window.state !== 'fullscreen'),
  );
  server.on(windowChannels.toggleDevTools, (_, { window }) => window.toggleDevTools());

  server.on(windowChannels.scoreDesignSaved, (notice, { window }) => {
    const text = (value: unknown) => String(value || '');
    registry.of(window)?.scoreOpener?.send(windowEvents.scoreDesignSaved.name, {
      acid: text(notice?.acid),
      type: text(notice?.type),
      auxiliary: text(notice?.auxiliary),
    });
  });
}
