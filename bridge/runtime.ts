/**
 * Runs in a page before the page's own code and gives it the two objects through which it reaches the shell. It is a program, not a
 * module to import: the shell hands it over as text (`import runtime from '@/bridge/runtime?script'`).
 */
import { EVENT_CHANNEL, HARDWARE_METHODS, IPC_CHANNELS } from './channels/hardware';
import { windowChannels } from './channels/windows';
import type { QvScoreDesktop, QvScoreHardware } from './hardware';
import type { ShellPort } from './port';

/** Given by the platform, to this script alone. */
declare const shell: ShellPort;

const operations = HARDWARE_METHODS.map((method) => {
  const { name, takesArgument } = IPC_CHANNELS[method];
  return [method, (argument: unknown) => (takesArgument ? shell.invoke(name, argument) : shell.invoke(name))];
});

const qvScoreHardware = {
  ...Object.fromEntries(operations),
  onEvent: (callback) => shell.on(EVENT_CHANNEL.name, (event) => callback(event as never)),
} as QvScoreHardware;

const qvScoreDesktop: QvScoreDesktop = {
  listDisplays: () => shell.invoke(windowChannels.listDisplays.name) as ReturnType<QvScoreDesktop['listDisplays']>,
  openExternalWindow: (options) => shell.send(windowChannels.createExternalWindow.name, options),
};

Object.assign(globalThis, { qvScoreHardware, qvScoreDesktop });
