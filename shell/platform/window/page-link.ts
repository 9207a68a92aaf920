import type { Session } from '../browser/connection';
import type { ChannelTable } from '../channels';
import type { Sender } from '../interface';
import { type Command, FROM_SHELL, type FromPage, type PageSettings, TO_SHELL, type ToPage } from './page-messages';
import preload from './preload?script';

export interface PageLinkOptions {
  session: Session;
  /** Of the page's main frame. */
  frameId: string;
  /** Source of a script with the page's way to the shell in the variable `shell`. */
  bridge: string;
  settings: PageSettings;
  channels: ChannelTable;
  sender(mainFrame: boolean): Sender;
  onCommand(command: Command): void;
  onResized(): void;
  onFocused(): void;
}

/**
 * Messages between the shell and one page. Who speaks is known from the browser, not from the message: a page can't pretend to be
 * another page, nor a frame to be the page around it.
 */
export function createPageLink(options: PageLinkOptions) {
  const { session, frameId, bridge, channels, sender } = options;
  const contexts = new Map<number, { mainFrame: boolean }>();
  let settings = options.settings;
  let script: Promise<string> | undefined;

  session.on('Runtime.executionContextCreated', ({ context }) => {
    const { isDefault, frameId: frame } = context.auxData as unknown as { isDefault: boolean; frameId: string };
    if (isDefault) contexts.set(context.id, { mainFrame: frame === frameId });
  });
  session.on('Runtime.executionContextDestroyed', ({ executionContextId }) => contexts.delete(executionContextId));
  session.on('Runtime.executionContextsCleared', () => contexts.clear());
  session.on('Runtime.bindingCalled', ({ name, payload, executionContextId }) => {
    const context = contexts.get(executionContextId);
    if (name === TO_SHELL && context) receive(JSON.parse(payload) as FromPage, executionContextId, sender(context.mainFrame));
  });

  function receive(message: FromPage, contextId: number, from: Sender) {
    switch (message.kind) {
      case 'one-way':
        return channels.find('one-way', message.channel, from)?.(message.payload, from);
      case 'request':
        return answer(message.channel, message.payload, from).then(
          (value) => send(contextId, { kind: 'answer', id: message.id, value }),
          (error: Error) => send(contextId, { kind: 'failure', id: message.id, message: error.message }),
        );
      case 'command':
        return options.onCommand(message.command);
      case 'resized':
        return options.onResized();
      case 'focused':
        return options.onFocused();
    }
  }

  async function answer(channel: string, payload: unknown, from: Sender) {
    const handler = channels.find('request', channel, from);
    if (!handler) throw new Error(`No channel "${channel}" for this page`);
    return handler(payload, from);
  }

  const send = (contextId: number, message: ToPage) =>
    session.tell('Runtime.evaluate', { contextId, expression: `${FROM_SHELL}(${JSON.stringify(message)})` });

  /** Every page that the window shows from now on begins with the preload script. */
  async function install() {
    const source = `(() => { ${preload}
      const shell = script(${JSON.stringify(settings)});
      if (shell) {
        ${bridge}
      }
    })()`;
    const { identifier } = await session.send('Page.addScriptToEvaluateOnNewDocument', { source });
    return identifier;
  }

  return {
    async start() {
      script = install();
      await Promise.all([script, session.send('Runtime.addBinding', { name: TO_SHELL }), session.send('Runtime.enable')]);
    },
    /** To the page itself, not to frames inside it. */
    send(channel: string, payload: unknown) {
      for (const [id, { mainFrame }] of contexts) if (mainFrame) send(id, { kind: 'event', channel, payload });
    },
    /** Holds for the page that is open and for those that follow. */
    async change(changes: Partial<PageSettings>) {
      settings = { ...settings, ...changes };
      if (!script) return;
      for (const id of contexts.keys()) send(id, { kind: 'settings', settings });
      const former = script;
      script = install();
      const remove = former.then((identifier) => session.send('Page.removeScriptToEvaluateOnNewDocument', { identifier }));
      await Promise.all([script, remove]);
    },
  };
}
