import { readdirSync, readFileSync, rmSync } from 'node:fs';
import path from 'node:path';
import { afterAll, expect, it } from 'vitest';
import { startTestService } from '../testing';

const service = await startTestService();
afterAll(() => service.close());

it('keeps passwords for those who ask, and nowhere in plain text', async () => {
  const { id: acid } = await service.post('/active/create', { active_name: '活动' });
  const account = { acid, account: 'watch', is_master: 0, remark: '' };
  const { opid } = await service.post('/score_console_account/editConsole', { ...account, origin_password: 'Hasel-77' });
  await service.post('/score_console_account/editConsole', { ...account, opid, remark: '后台', origin_password: '' });
  await expect(service.post('/score_console_account/editConsole', { ...account, origin_password: 'x' })).rejects.toThrow(
    '已存在',
  );
  const password = async () => (await service.get('/score_console_account/getPassword', { acid, opid })).password;
  const accounts = async () => (await service.get('/score_console_account/getConsoleList', { acid })).list;
  expect(await password()).toBe('Hasel-77');
  expect(await accounts()).toMatchObject([{ opid, remark: '后台', status: 1 }]);

  await service.restart();
  expect(await password()).toBe('Hasel-77');
  const folder = path.join(service.userData, 'local-v2');
  const files = readdirSync(folder, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile());
  expect(files.length).toBeGreaterThan(2);
  for (const { parentPath, name } of files) expect(readFileSync(path.join(parentPath, name), 'utf8')).not.toContain('Hasel');

  rmSync(path.join(folder, 'secret.key'));
  await service.restart();
  expect(await accounts()).toMatchObject([{ password_viewable: false }]);
  await expect(password()).rejects.toThrow('不可查看');
});

it('lets nobody lock the last way in', async () => {
  const { id: acid } = await service.post('/active/create', { active_name: '活动' });
  const add = async (account: string, is_master: number) =>
    (await service.post('/score_console_account/editConsole', { acid, account, is_master, origin_password: '1' })).opid;
  const main = await add('main', 1);
  const watching = await add('watch', 0);
  for (const action of ['editStatus', 'del'])
    await expect(service.post(`/score_console_account/${action}`, { acid, opid: main })).rejects.toThrow('主控');
  await service.post('/score_console_account/editStatus', { acid, opid: watching });
  const { list } = await service.get('/score_console_account/getConsoleList', { acid });
  expect(list.map(({ status }: { status: number }) => status)).toEqual([1, 0]);
});
