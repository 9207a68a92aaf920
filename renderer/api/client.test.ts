// @vitest-environment node
import { openAsBlob } from 'node:fs';
import { mkdtemp, writeFile } from 'node:fs/promises';
import os from 'node:os';
import path from 'node:path';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { openPage } from './testing';

openPage(3018, 'http://127.0.0.1:4000/key/');
const { requestData } = await import('./client');
const { getLocalRequestFallback, isUploadedMaterialList } = await import('./local-answers');

const sent = vi.spyOn(globalThis, 'fetch');
const answer = (body: string, status = 200) => sent.mockImplementation(async () => new Response(body, { status }));
beforeEach(() => void answer('{"code": 0, "data": 1}'));

const TOKEN = 'https://cloud.invalid/zq/api.Upload/getToken';

describe('goes to', () => {
  it.each([
    [
      { url: 'active/detail', params: { acid: 7, name: undefined, text: '' } },
      'http://127.0.0.1:4000/key/active/detail?acid=7&text=',
    ],
    [{ url: '/active/detail' }, 'http://127.0.0.1:4000/key/active/detail'],
    [{ url: 'http://localhost:3018/a?b=1' }, 'http://127.0.0.1:4000/key/a?b=1'],
    [{ url: `${TOKEN}/?t=1`, isCloud: true }, `${TOKEN}/?t=1`],
    [
      { url: '/customer/Upload/edit', data: { file: [{ url: 'upload/a' }, { url: 'b' }] } },
      'http://127.0.0.1:4000/key/customer/Upload/edit',
    ],
    [{ url: '/zq/account/getAddons', method: 'POST' as const }, 'http://127.0.0.1:4000/key/zq/account/getAddons'],
  ])('%j', async (request, address) => {
    await requestData(request);
    expect(String(sent.mock.lastCall?.[0])).toBe(address);
  });

  it.each([
    { url: TOKEN },
    { url: 'https://cloud.invalid/zq/other', isCloud: true },
    { url: '/active/detail', isCloud: true },
    { url: '/zq/account/getAddons', isCloud: true },
    { url: '//other.cn/active/detail' },
    { url: 'http://localhost:3019/' },
  ])('nobody: %j', async (request) => {
    sent.mockClear();
    await expect(requestData(request)).rejects.toThrow('本地版不连接云端接口');
    expect(sent).not.toHaveBeenCalled();
  });
});

describe('answers itself', () => {
  it.each([
    [{ url: 'zq/account/getAddons' }, { is_menu: 0, addons: [] }],
    [{ url: '/zq/material/getMaterialType' }, []],
    [{ url: '/customer/Upload/edit', data: { file: [{ url: 'upload/a' }] } }, {}],
    [{ url: '/customer/Upload/edit', data: { file: [] } }, {}],
  ])('%j', async (request, data) => {
    sent.mockClear();
    expect(await requestData(request)).toMatchObject({ code: 0, data });
    expect(sent).not.toHaveBeenCalled();
  });

  it('with a copy for each caller', () => {
    const first = getLocalRequestFallback('/zq/account/getAddons')!.data as { addons: unknown[] };
    first.addons.push('mine');
    expect(getLocalRequestFallback('/zq/account/getAddons')!.data).toMatchObject({ addons: [] });
  });
});

it('shows the uploads of the scoring service as the material library', async () => {
  answer('{"code": 0, "data": {"list": [{"id": 1, "path": "upload/a.png"}], "total": 8}}');
  const list = await requestData({ url: '/zq/material/getList', params: { page: 1 } });
  expect(String(sent.mock.lastCall?.[0])).toContain('/uploadfile/getList?page=1');
  expect(list).toMatchObject({ count: 8, data: [{ id: 1, path: 'upload/a.png', url: 'upload/a.png' }] });
});

it.each([
  [[{ key: 'upload/a' }, { url: 'upload/b' }], true],
  [[{ key: 'saas/a', url: 'upload/a' }], false],
  [[null], false],
  [[], false],
])('knows uploaded files: %j', (list, uploaded) => expect(isUploadedMaterialList(list)).toBe(uploaded));

describe('a failed exchange', () => {
  it.each([
    ['an HTTP error', () => answer('{"code": 0}', 500), '服务返回异常（HTTP 500）'],
    ['a relay without a service', () => answer('', 502), '无法连接服务，请稍后再试'],
    ['no connection', () => sent.mockRejectedValue(new TypeError('fetch failed')), '无法连接服务，请稍后再试'],
    ['no answer in time', () => sent.mockRejectedValue(new DOMException('', 'TimeoutError')), '服务没有响应，请稍后再试'],
  ])('%s', async (_, fail, message) => {
    fail();
    await expect(requestData({ url: '/active/detail' })).rejects.toThrow(message);
  });
});

it('blames a file that has changed since it was chosen, not the service', async () => {
  const table = path.join(await mkdtemp(path.join(os.tmpdir(), 'chosen-')), 'a.xlsx');
  await writeFile(table, 'as chosen');
  const data = new FormData();
  data.append('file', await openAsBlob(table), 'a.xlsx');
  await writeFile(table, 'corrected');
  sent.mockRejectedValue(new TypeError('Failed to fetch'));
  const request = { url: '/score_player/import', method: 'POST' as const, data };
  await expect(requestData(request)).rejects.toThrow('文件已被修改、移走或尚未下载到本机，请重新选择');
});

describe('a refusal', async () => {
  const { ruleSaveRejected, scoreAdminApi } = await import('.');

  it.each([
    ['{"code": 1, "message": "总权重必须为100%"}', '总权重必须为100%', true],
    ['{"code": "3", "msg": "分组不存在"}', '分组不存在', true],
    ['{"code": 1}', '保存规则响应异常', true],
    ['{}', '保存规则响应异常', false],
    ['{"code": ""}', '保存规则响应异常', false],
    ['<html>', '保存规则响应异常', false],
    ['null', '保存规则响应异常', false],
  ])('of %s', async (body, message, rejected) => {
    answer(body);
    const error = await scoreAdminApi.editScoreRule({ tab_type: 1 }).catch((reason: Error) => reason);
    expect(error).toHaveProperty('message', message);
    expect(ruleSaveRejected(error)).toBe(rejected);
  });
});
