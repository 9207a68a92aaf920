import { type ChannelTable, type MessageKind, createChannels } from './channels';
import { createEvents } from './events';
import type {
  Bounds,
  BoxOptions,
  Display,
  Download,
  FileOptions,
  Platform,
  PlatformWindow,
  WindowOptions,
  WindowState,
} from './interface';

/** A platform in memory: it shows nothing, remembers what was asked of it, and lets a test speak as a page or as the user. */
export interface FakePlatform extends Platform {
  readonly windows: ReadonlySet<FakeWindow>;
  createWindow(options: WindowOptions): Promise<FakeWindow>;
  /** What `displays` answers. */
  screens: Display[];
  /** Every message box and file dialog that was opened, the first one first. */
  readonly boxes: (BoxOptions & { parent?: PlatformWindow })[];
  readonly fileDialogs: (FileOptions & { parent?: PlatformWindow })[];
  /** The user's answers; at first the user closes every dialog. */
  answerBox: (options: BoxOptions) => number | Promise<number>;
  answerFile: (options: FileOptions) => string | null | Promise<string | null>;
  /** Paths that `showInFolder` was given. */
  readonly shownInFolder: string[];
  /** True after `quit`. */
  readonly ended: boolean;
  /** A page starts a download. */
  startDownload(url: string, fileName: string, window?: PlatformWindow): FakeDownload;
  emit(event: 'all-closed' | 'browser-exit'): void;
}

export interface FakeWindow extends PlatformWindow {
  readonly options: WindowOptions;
  readonly url: string;
  readonly state: WindowState;
  readonly visible: boolean;
  readonly focused: boolean;
  readonly bounds: Bounds;
  readonly title: string;
  readonly devTools: boolean;
  /** Messages from the shell, the first one first. */
  readonly sent: { channel: string; payload: unknown }[];
  /** How often the page was reloaded. */
  readonly reloads: number;
  /** Set it, and the page refuses to be left, like a designer with unsaved edits. */
  unsaved: boolean;
  /** The page sends a one-way message. Nobody hears it on a channel that has no listener or that the window may not use. */
  say(channel: string, payload?: unknown, from?: { mainFrame: boolean }): void;
  /** The page asks; rejects where a real page would get an error. */
  ask(channel: string, payload?: unknown, from?: { mainFrame: boolean }): Promise<unknown>;
  /** The page asks on a synchronous channel. */
  askNow(channel: string, payload?: unknown, from?: { mainFrame: boolean }): unknown;
  /** The page itself goes to an address, or its route changes. */
  navigate(url: string): void;
  /** The user closes the window. */
  userCloses(): void;
  emit(event: 'ready' | 'shown' | 'closed' | 'close-request' | 'crashed'): void;
}

export interface FakeDownload extends Download {
  /** Where the shell wants it, once it has said so. */
  readonly path?: string;
  readonly cancelled: boolean;
  progress(received: number, total: number): void;
  finish(state: 'completed' | 'cancelled'): void;
}

const SCREEN: Display = {
  id: 1,
  bounds: { left: 0, top: 0, width: 1920, height: 1080 },
  workArea: { left: 0, top: 0, width: 1920, height: 1040 },
  scaleFactor: 1,
  primary: true,
};

export function createFakePlatform(): FakePlatform {
  const windows = new Set<FakeWindow>();
  const events = createEvents<{ 'all-closed': []; 'browser-exit': []; download: [Download] }>();
  const channels = createChannels(({ window }, channel) => (window as FakeWindow).options.channels?.includes(channel) ?? true);
  let ended = false;

  const platform: FakePlatform = {
    windows,
    channels,
    screens: [SCREEN],
    boxes: [],
    fileDialogs: [],
    answerBox: (options) => options.cancelId ?? 0,
    answerFile: () => null,
    shownInFolder: [],
    get ended() {
      return ended;
    },
    dialogs: {
      async message(options, parent) {
        platform.boxes.push({ ...options, parent });
        return platform.answerBox(options);
      },
      async file(options, parent) {
        platform.fileDialogs.push({ ...options, parent });
        return platform.answerFile(options);
      },
    },
    async createWindow(options) {
      const window = createWindow(options, channels, () => {
        windows.delete(window);
        if (!windows.size) events.emit('all-closed');
      });
      windows.add(window);
      await null;
      // After all that the caller does at once with the window, as with a real one.
      process.nextTick(() => window.begin());
      return window;
    },
    displays: async () => platform.screens,
    thumbnail: async () => '',
    showInFolder: async (path) => void platform.shownInFolder.push(path),
    onDownload: (listener) => events.on('download', listener),
    startDownload(url, fileName, window) {
      const download = createDownload(url, fileName, window);
      events.emit('download', download);
      return download;
    },
    on: events.on,
    emit: events.emit,
    async quit() {
      ended = true;
      for (const window of [...windows]) await window.close();
    },
  };
  return platform;
}

let lastId = 0;

function createWindow(options: WindowOptions, channels: ChannelTable, closed: () => void): FakeWindow & { begin(): void } {
  const events = createEvents<{
    ready: [];
    shown: [];
    closed: [];
    'close-request': [];
    crashed: [];
    navigated: [string];
    blocked: [string];
  }>();
  const now = {
    destroyed: false,
    url: options.url,
    state: options.state ?? 'normal',
    visible: options.show !== false,
    focused: options.show !== false,
    bounds: options.bounds ?? SCREEN.workArea,
    title: options.title ?? '',
    devTools: false,
    reloads: 0,
  };
  /** What full screen goes back to. */
  let before: WindowState = 'normal';

  const show = () => {
    now.visible = now.focused = true;
    if (now.state === 'minimized') now.state = 'normal';
  };
  const goTo = (url: string) => {
    if (!options.allow(url)) {
      events.emit('blocked', url);
      return false;
    }
    now.url = url;
    events.emit('navigated', url);
    return true;
  };

  const answer = (kind: MessageKind, channel: string, payload: unknown, { mainFrame } = { mainFrame: true }) => {
    const from = { window, mainFrame };
    const handler = channels.find(kind, channel, from);
    if (!handler) throw new Error(`No channel "${channel}" for this page`);
    return handler(payload, from);
  };

  const window: FakeWindow & { begin(): void } = {
    id: `fake-${++lastId}`,
    options,
    sent: [],
    unsaved: false,
    get destroyed() {
      return now.destroyed;
    },
    get url() {
      return now.url;
    },
    get state() {
      return now.state;
    },
    get visible() {
      return now.visible;
    },
    get focused() {
      return now.focused;
    },
    get bounds() {
      return now.bounds;
    },
    get title() {
      return now.title;
    },
    get devTools() {
      return now.devTools;
    },
    get reloads() {
      return now.reloads;
    },
    begin() {
      if (now.destroyed || !goTo(options.url)) return;
      events.emit('ready');
      if (now.visible) events.emit('shown');
    },
    async load(url) {
      if (window.unsaved || !goTo(url)) return false;
      events.emit('ready');
      return true;
    },
    async reload() {
      if (window.unsaved) return false;
      now.reloads++;
      events.emit('ready');
      return true;
    },
    async show() {
      show();
    },
    async hide() {
      now.visible = now.focused = false;
    },
    async focus() {
      show();
    },
    async maximize() {
      now.state = 'maximized';
    },
    async restore() {
      now.state = 'normal';
    },
    async setFullScreen(on) {
      if (on === (now.state === 'fullscreen')) return;
      if (on) before = now.state;
      now.state = on ? 'fullscreen' : before;
    },
    getBounds: async () => now.bounds,
    async setBounds(bounds) {
      now.bounds = bounds;
      now.state = 'normal';
    },
    async setTitle(title) {
      now.title = title;
    },
    async toggleDevTools() {
      now.devTools = !now.devTools;
    },
    async close() {
      if (now.destroyed) return;
      now.destroyed = true;
      closed();
      events.emit('closed');
    },
    send(channel, payload) {
      if (!now.destroyed) window.sent.push({ channel, payload });
    },
    say(channel, payload, { mainFrame } = { mainFrame: true }) {
      const from = { window, mainFrame };
      channels.find('one-way', channel, from)?.(payload, from);
    },
    ask: async (channel, payload, from) => answer('request', channel, payload, from),
    askNow: (channel, payload, from) => answer('sync', channel, payload, from),
    navigate: goTo,
    userCloses() {
      if (options.holdClose) events.emit('close-request');
      else void window.close();
    },
    on: events.on as PlatformWindow['on'],
    emit: events.emit,
  };
  return window;
}

function createDownload(url: string, fileName: string, window?: PlatformWindow): FakeDownload {
  const events = createEvents<{ progress: [number, number]; done: ['completed' | 'cancelled'] }>();
  const now = { path: undefined as string | undefined, cancelled: false };
  return {
    url,
    fileName,
    window,
    get path() {
      return now.path;
    },
    get cancelled() {
      return now.cancelled;
    },
    saveTo(path) {
      now.path = path;
    },
    cancel() {
      if (now.cancelled) return;
      now.cancelled = true;
      events.emit('done', 'cancelled');
    },
    on: events.on as Download['on'],
    progress: (received, total) => events.emit('progress', received, total),
    finish: (state) => events.emit('done', state),
  };
}
