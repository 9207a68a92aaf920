import { once } from 'node:events';
import { mkdir, mkdtemp, readFile, readdir, writeFile } from 'node:fs/promises';
import http from 'node:http';
import type { AddressInfo } from 'node:net';
import os from 'node:os';
import path from 'node:path';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { fileChannels, fileEvents } from '@/bridge/channels/files';
import { type FakePlatform, type FakeWindow, createFakePlatform } from '../platform/fake';
import { serveChannels } from '../windows/serve-channels';
import { serveFileChannels } from './channels';
import { createChosenPaths } from './chosen-paths';

let home: string;
let platform: FakePlatform;
let page: FakeWindow;
let service: http.Server;
let answer: (request: http.IncomingMessage, response: http.ServerResponse) => void;
let baseURL: string;

beforeEach(async () => {
  home = await mkdtemp(path.join(os.tmpdir(), 'home-'));
  await mkdir(path.join(home, 'Downloads'));
  vi.stubEnv('HOME', home);
  service = http.createServer((request, response) => answer(request, response)).listen(0);
  await once(service, 'listening');
  baseURL = `http://localhost:${(service.address() as AddressInfo).port}/`;

  platform = createFakePlatform();
  page = await platform.createWindow({ url: 'a:/', access: 'app', allow: () => true });
  serveFileChannels(
    serveChannels(platform.channels, () => true),
    { platform, chosenPaths: createChosenPaths(platform.dialogs), getConnection: () => ({ baseURL, port: 3018 }) },
  );
});

afterEach(() => {
  vi.unstubAllEnvs();
  service.closeAllConnections();
  service.close();
});

const ask = (channel: { name: string }, payload?: unknown) => page.ask(channel.name, payload);
const choose = (file: string) => {
  platform.answerFile = () => file;
  return ask(fileChannels.choosePath, { mode: 'save' });
};

describe.skipIf(process.platform === 'win32')('in the download folder', () => {
  it('every saved template gets a name of its own', async () => {
    const save = async (name: string) => {
      const free = (await ask(fileChannels.getDirectDownloadPath, { name })) as string;
      await ask(fileChannels.write, { path: free, text: 'x' });
      return path.relative(path.join(home, 'Downloads'), free);
    };
    const names = ['评委模板.xlsx', '评委模板.xlsx', '评委模板.xlsx', 'a.tar.gz', 'a.tar.gz', '说明', '说明'];
    const saved: string[] = [];
    for (const name of names) saved.push(await save(name));
    expect(saved).toEqual([
      ...['评委模板.xlsx', '评委模板 (1).xlsx', '评委模板 (2).xlsx'],
      ...['a.tar.gz', 'a.tar (1).gz', '说明', '说明 (1)'],
    ]);
  });

  it('dialogs begin, unless they are told otherwise', async () => {
    expect(await ask(fileChannels.choosePath, { mode: 'folder' })).toBeNull();
    await ask(fileChannels.choosePath, { mode: 'folder', dir: '/media' });
    expect(platform.fileDialogs.map(({ dir }) => dir)).toEqual([path.join(home, 'Downloads'), '/media']);
  });
});

describe('a page', () => {
  it('reaches what the user chose, and nothing else', async () => {
    const folder = (await choose(path.join(home, 'exports'))) as string;
    await ask(fileChannels.write, { path: `${folder}/a.bin`, base64: Buffer.from([0, 255]).toString('base64') });
    expect([...(await readFile(`${folder}/a.bin`))]).toEqual([0, 255]);
    await ask(fileChannels.showInFolder, `${folder}/a.bin`);
    expect(platform.shownInFolder).toEqual([path.join(folder, 'a.bin')]);

    const outside = [`${folder}/../secret`, `${folder}-2/secret`, path.join(home, 'secret')];
    await writeFile(path.join(home, 'secret'), 'secret');
    for (const file of outside) {
      await expect(ask(fileChannels.write, { path: file, text: '' })).rejects.toThrow('请先在对话框中选择');
      await expect(ask(fileChannels.showInFolder, file)).rejects.toThrow('请先在对话框中选择');
    }
    await expect(ask(fileChannels.read, `${folder}/a.bin`)).rejects.toThrow('请先在对话框中选择');
    await choose(path.join(home, 'secret'));
    expect(await ask(fileChannels.read, path.join(home, 'secret'))).toBe('secret');
  });

  it('gets a free name in a folder that the user chose, too', async () => {
    const folder = (await choose(home)) as string;
    await writeFile(path.join(folder, '题目模板.xlsx'), 'filled in');
    const free = (inFolder: string) => ask(fileChannels.getDirectDownloadPath, { name: '题目模板.xlsx', folder: inFolder });
    expect(await free(folder)).toBe(path.join(folder, '题目模板 (1).xlsx'));
    await expect(free(os.tmpdir())).rejects.toThrow('请先在对话框中选择');
  });

  it.each(['file:///etc/passwd', 'mailto:a@b', 'calc.exe'])('cannot have %s opened', async (address) => {
    await expect(ask(fileChannels.openInBrowser, address)).rejects.toThrow();
  });
});

describe('an export of the scoring service', () => {
  const file = () => path.join(home, 'score.xlsx');
  const download = (url = 'zq/export/exportData?acid=7') => ask(fileChannels.download, { url, path: file(), id: 'd1' });

  beforeEach(async () => {
    await writeFile(file(), 'last week');
    await choose(file());
  });

  it('replaces the chosen file when it is complete', async () => {
    const asked: unknown[] = [];
    answer = ({ url, headers }, response) => {
      asked.push(url, headers.origin);
      response.writeHead(200, { 'Content-Length': 5 }).end('PK\x03\x04!');
    };
    await download();
    expect(asked).toEqual(['/zq/export/exportData?acid=7', 'app://.']);
    expect(await readFile(file(), 'utf8')).toBe('PK\x03\x04!');
    expect(page.sent).toEqual(
      [
        { id: 'd1', type: 'start', total: 5, received: 0 },
        { id: 'd1', type: 'progress', total: 5, received: 5 },
        { id: 'd1', type: 'finished', total: 5, received: 5 },
      ].map((payload) => ({ channel: fileEvents.downloadProgress.name, payload })),
    );
  });

  it.each<[string, typeof answer, string]>([
    ['is refused with an answer record', (_, response) => response.end('{"code":1,"message":"没有数据"}'), '没有数据'],
    ['is refused with a status', (_, response) => response.writeHead(500).end('{"code":500,"msg":"导出出错"}'), '导出出错'],
    ['is refused without a word', (_, response) => response.writeHead(404).end('<html>'), '下载失败(404)'],
    ['is empty', (_, response) => response.end(), '本地服务没有返回文件'],
    ['is a web page', (_, response) => response.end('<html>'), '本地服务没有返回文件'],
    [
      'breaks off',
      (_, response) => response.writeHead(200, { 'Content-Length': 9 }).write('PK', () => response.destroy()),
      '传输中断',
    ],
    ['gets no answer', (_, response) => response.destroy(), '无法连接本地服务'],
  ])('that %s leaves the earlier file as it was', async (_, reply, message) => {
    answer = reply;
    await expect(download()).rejects.toThrow(message);
    expect(await readFile(file(), 'utf8')).toBe('last week');
    expect(await readdir(home)).toEqual(['Downloads', 'score.xlsx']);
    expect(page.sent).not.toContainEqual(expect.objectContaining({ payload: expect.objectContaining({ type: 'finished' }) }));
  });

  it('comes from nowhere else', async () => {
    await expect(download('http://127.0.0.1:9/a.xlsx')).rejects.toThrow('只能下载本地服务的文件');
  });
});
