import { setTimeout as sleep } from 'node:timers/promises';
import type { Session } from '../browser/connection';
import type { ChannelTable } from '../channels';
import { createEvents } from '../events';
import type { PlatformWindow, Sender, WindowOptions } from '../interface';
import { createNavigation } from './navigation';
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
  const sender = (mainFrame: boolean): Sender => ({ window, mainFrame });
  let destroyed = false;
  /** The first, empty page has given way to the real one. */
  let begun = false;
  let shown = false;
  const dialogs: PlatformWindow[] = [];

  const placement = await createPlacement({
    browser,
    targetId,
    headless,
    minSize: options.minSize,
    onState: (state) => void link.change({ fullScreen: state === 'fullscreen' }).catch(() => {}),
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
    onNavigated(url) {
      begun = true;
      events.emit('navigated', url);
    },
    onBlocked: (url) => events.emit('blocked', url),
    onCloseRequest: () => (dialogs.length ? void dialogs.at(-1)?.focus() : events.emit('close-request')),
  });

  /** Windows may close at any moment: what was asked of one that is gone has no effect and no error. */
  const unlessGone = async (work: Promise<unknown>) => void (await work.catch(() => {}));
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
    setTitle: (title) => unlessGone(link.change({ title })),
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
      void unlessGone(link.change({ blocked: true }));
      return () => {
        dialogs.splice(dialogs.indexOf(dialog), 1);
        if (dialogs.length || destroyed) return;
        void unlessGone(link.change({ blocked: false }));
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

  session.on('Page.loadEventFired', () => {
    if (begun) events.emit('ready');
  });
  const drawn = new Promise<void>((resolve) =>
    session.on('Page.domContentEventFired', () => {
      // A page that nobody has touched may not ask before it is closed, so the shell touches it.
      if (options.holdClose) session.tell('Runtime.evaluate', { expression: '0', userGesture: true });
      if (begun) resolve();
    }),
  );
  session.on('Inspector.targetCrashed', () => {
    events.emit('crashed');
    void restart();
  });

  async function restart() {
    await sleep(500); // a page that crashes at once again must not keep the machine busy
    if (!destroyed) session.tell('Page.navigate', { url: navigation.url });
  }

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

  async function begin() {
    await unlessGone(navigation.begin());
    // The first, empty page is nothing to go back to.
    session.tell('Page.resetNavigationHistory');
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
  setImmediate(() => void begin());
  return window;
}
