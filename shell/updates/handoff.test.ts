import { type ChildProcess, spawn } from 'node:child_process';
import path from 'node:path';
import { expect, it, vi } from 'vitest';
import { buildUpdateHandoffScript, createUpdateHandoff } from './handoff';

const handOff = (script: string, paths = { installerPath: 'C:\\a.exe', logPath: path.resolve('/data/handoff.log') }) => {
  const spawnProcess = vi.fn((..._: unknown[]) => spawn(process.execPath, ['-e', script]) as ChildProcess);
  const writeFile = vi.fn(async () => {});
  const outcome = createUpdateHandoff({
    spawnProcess: spawnProcess as unknown as typeof spawn,
    writeFile,
    processId: 4711,
    powershellPath: 'powershell.exe',
    ...paths,
  });
  return { outcome, spawnProcess, writeFile };
};

it('gives each path to the script as one literal, whatever the path holds', async () => {
  const installerPath = "C:\\Users\\O'Neil $env:X\\‘澜评台’ `a`.exe";
  const logPath = path.resolve('/data/a b/handoff.log');
  vi.stubEnv('PSModulePath', 'C:\\Program Files\\PowerShell\\7\\Modules'); // as in a console of PowerShell 7
  const { outcome, spawnProcess, writeFile } = handOff('', { installerPath, logPath });
  expect(await outcome).toEqual({ ok: true });
  vi.unstubAllEnvs();

  const script = path.resolve('/data/a b/update-handoff.ps1');
  expect(writeFile).toHaveBeenCalledWith(script, buildUpdateHandoffScript());
  const [program, parameters, { env }] = spawnProcess.mock.lastCall as [string, string[], { env: NodeJS.ProcessEnv }];
  const bootstrap = parameters.at(-1)!;
  expect(program).toBe('powershell.exe');
  expect(env.PSModulePath).toBeUndefined();
  expect(bootstrap).not.toContain('"'); // it would end the argument early
  const [, encoded] = /'-EncodedCommand','([\w+/=]+)'/.exec(bootstrap)!;
  expect(Buffer.from(encoded, 'base64').toString('utf16le')).toBe(
    `& '${script}' -OwnerProcessId 4711 ` +
      "-InstallerPath 'C:\\Users\\O''Neil $env:X\\‘‘澜评台’’ `a`.exe' " +
      `-LogPath '${logPath}'`,
  );
});

it('fails when the first PowerShell does', async () => {
  await expect(handOff('process.exit(3)').outcome).rejects.toThrow('Update helper bootstrap failed (3)');
  const killed = process.platform === 'win32' ? 1 : 'SIGTERM';
  await expect(handOff('process.kill(process.pid)').outcome).rejects.toThrow(`Update helper bootstrap failed (${killed})`);
  await expect(createUpdateHandoff({ processId: 0, installerPath: '', logPath: '' })).rejects.toThrow(
    'Invalid update owner process ID',
  );
});

it('has a script that every Windows PowerShell reads alike', () => {
  // eslint-disable-next-line no-control-regex
  expect(buildUpdateHandoffScript()).toMatch(/^param\([\x00-\x7f]*\r\n$/);
  expect(buildUpdateHandoffScript()).not.toMatch(/[^\r]\n/);
});
