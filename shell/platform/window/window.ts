import { withTimeout } from '../../lib/promises';
import type { Session } from '../browser/connection';
import type { ChannelTable } from '../channels';
import { createEvents } from '../events';
import type { PlatformWindow, Sender, WindowOptions } from '../interface';
import { PATIENCE, createNavigation } from './navigation';
import { createPageLink } from './page-link';
import type { Command } from './page-messages';
import { watchRequests } from './page-requests';
import { createPlacement } from './placement';

/** Options of the platform's own windows. */
export interface OwnWindowOptions extends Omit<WindowOptions, 'channels'> {
  /** The page itself, instead of a file. */
  html: string;
  channels: ChannelTable;
}

/** What all windows of a platform have in common. */
export interface WindowSurroundings {
  browser: Session;
  headless: boolean;
  fileServer: string;
  mediaOrigin?: string;
  channels: ChannelTable;
}

/** A page of the browser, as it was announced: it waits for `resume`. */
export interface NewPage {
  session: Session;
  targetId: string;
}

/** The platform's side of a window. */
export interface ManagedWindow extends PlatformWindow {
  /** What the shell said when it opened the window. */
  readonly options: WindowOptions;
  readonly session: Session;
  /** True for its page and for the frames inside that. */
  hasFrame(id: string): boolean;
  /** A dialog stands over the window: keys and clicks have no effect. Answers a function that ends it. */
  block(dialog: PlatformWindow): () => void;
  /** From now on nothing holds a close back. */
  letGo(): void;
  /** The browser has taken the window away. */
  gone(): void;
}

export async function createWindow(
  { session, targetId }: NewPage,
  options: WindowOptions & { html?: string },
  { browser, headless, fileServer, mediaOrigin, channels }: WindowSurroundings,
): Promise<ManagedWindow> {
  const events = createEvents<{
    ready: [];
    shown: [];
    closed: [];
    'close-request': [];
    crashed: [];
    navigated: [string];
    blocked: [string];
  }>();
  /** A page that has no business in this window counts for no more than a frame. */
  const sender = (mainFrame: boolean): Sender => ({ window, mainFrame: mainFrame && navigation.arrived });
  let destroyed = false;
  let shown = false;
  const dialogs: PlatformWindow[] = [];
  const frames = new Set([targetId]);
  session.on('Page.frameAttached', ({ frameId }) => frames.add(frameId));
  session.on('Page.frameDetached', ({ frameId }) => frames.delete(frameId));

  const placement = await createPlacement({
    browser,
    targetId,
    headless,
    minSize: options.minSize,
    onState: (state) => link.change({ fullScreen: state === 'fullscreen' }),
  });
  const link = createPageLink({
    session,
    frameId: targetId,
    bridge: options.bridge ?? '',
    settings: {
      access: options.access,
      holdClose: options.holdClose ?? false,
      title: options.title ?? '',
      fullScreen: false,
      blocked: false,
    },
    channels,
    sender,
    onCommand: (command) => void run(command),
    onResized: () => void placement.check().catch(() => {}),
    onFocused: () => void dialogs.at(-1)?.focus(),
  });
  const navigation = createNavigation(options.url, {
    session,
    frameId: targetId,
    holdClose: options.holdClose ?? false,
    allow: options.allow,
    onNavigated: (url) => events.emit('navigated', url),
    onBlocked: (url) => events.emit('blocked', url),
    onCloseRequest: () => (dialogs.length ? void dialogs.at(-1)?.focus() : events.emit('close-request')),
  });

  /** Windows may close at any moment, and pages hang: what was asked of them then has no effect and no error, and holds nobody up. */
  const unlessGone = async (work: Promise<unknown>) => void (await withTimeout(work, PATIENCE, '').catch(() => {}));
  const focus = () => unlessGone(browser.send('Target.activateTarget', { targetId }));
  const reveal = () => placement.bringBack().then(focus);

  async function run(command: Command) {
    if (command === 'toggleDevTools') await window.toggleDevTools();
    else if (command === 'toggleFullScreen') await window.setFullScreen(placement.state !== 'fullscreen');
    else if (command === 'leaveFullScreen') await window.setFullScreen(false);
    else await unlessGone(navigation.reloadForUser(command === 'reloadIgnoringCache'));
  }

  const window: ManagedWindow = {
    id: targetId,
    options,
    session,
    hasFrame: (id) => frames.has(id),
    get destroyed() {
      return destroyed;
    },
    get url() {
      return navigation.url;
    },
    get state() {
      return placement.state;
    },
    load: (url) => navigation.load(url).catch(() => false),
    reload: (ignoreCache) => navigation.reload(ignoreCache).catch(() => false),
    async show() {
      void navigation.endIfHung(); // whoever starts the application a second time may do it because of that
      await unlessGone(reveal());
      appear();
    },
    hide: () => unlessGone(placement.change('minimized')),
    async focus() {
      await unlessGone(reveal());
      await dialogs.at(-1)?.focus();
    },
    maximize: () => unlessGone(placement.change('maximized')),
    restore: () => unlessGone(placement.change('normal')),
    setFullScreen: (on) => unlessGone(on ? placement.change('fullscreen') : placement.leaveFullScreen()),
    getBounds: placement.getBounds,
    setBounds: (bounds) => unlessGone(placement.setBounds(bounds)),
    setTitle: async (title) => link.change({ title }),
    async toggleDevTools() {
      const tools = await browser.send('Target.getDevToolsTarget', { targetId }).catch(() => undefined);
      if (tools?.targetId) await unlessGone(browser.send('Target.closeTarget', { targetId: tools.targetId }));
      else await unlessGone(browser.send('Target.openDevTools', { targetId }));
    },
    async close() {
      navigation.letGo();
      await unlessGone(browser.send('Target.closeTarget', { targetId }));
    },
    send: link.send,
    on: events.on as PlatformWindow['on'],
    block(dialog) {
      dialogs.push(dialog);
      link.change({ blocked: true });
      return () => {
        dialogs.splice(dialogs.indexOf(dialog), 1);
        if (dialogs.length || destroyed) return;
        link.change({ blocked: false });
        void focus();
      };
    },
    letGo: navigation.letGo,
    gone() {
      destroyed = true;
      navigation.letGo();
      events.emit('closed');
    },
  };

  /** A page that nobody has touched may not ask before it is closed, so the shell touches it. */
  let touched = Promise.resolve();
  session.on('Page.loadEventFired', async () => {
    await touched;
    if (navigation.arrived) events.emit('ready');
  });
  const drawn = new Promise<void>((resolve) =>
    session.on('Page.domContentEventFired', () => {
      if (options.holdClose) touched = unlessGone(session.send('Runtime.evaluate', { expression: '0', userGesture: true }));
      if (navigation.arrived) resolve();
    }),
  );
  // Mice have a key for the way back, and the first, empty page is nothing to go back to. Any earlier the browser forgets the wrong one.
  void drawn.then(() => session.tell('Page.resetNavigationHistory'));
  session.on('Inspector.targetCrashed', () => events.emit('crashed'));

  /** The browser opens nothing unseen. So a window takes its place at once, and is empty there for a moment. */
  async function place() {
    if (options.bounds) await placement.setBounds(options.bounds);
    if (options.state) await placement.change(options.state);
    if (options.show === false) return placement.change('minimized');
    await Promise.all([focus(), drawn]);
    appear();
  }

  function appear() {
    if (!shown && !destroyed) events.emit('shown');
    shown = true;
  }

  void unlessGone(place());
  await Promise.all([
    session.send('Page.enable'),
    session.send('Inspector.enable'),
    link.start(),
    watchRequests({
      session,
      frameId: targetId,
      own: options.access === 'app',
      html: options.html,
      fileServer,
      mediaOrigin,
      channels,
      sender,
      allow: options.allow,
      onBlocked: (url) => events.emit('blocked', url),
    }),
  ]);
  await session.send('Runtime.runIfWaitingForDebugger');
  setImmediate(() => void unlessGone(navigation.begin()));
  return window;
}
