import { expect, it, vi } from 'vitest';
import { requestData } from './client';
import { addonApi, platformApi } from './platform';

vi.mock('./client', async (original) => ({ ...(await original<object>()), requestData: vi.fn() }));
const answer = (data: unknown, more = {}) => vi.mocked(requestData).mockResolvedValue({ code: 0, data, ...more });

it('asks an add-on at its own address, and takes what callers want out of the answer', async () => {
  answer({ division_content: '[{"division_id":3,"name":"少年组"}]' });
  expect(await addonApi('team_race').getDivisions()).toEqual([{ division_id: 3, name: '少年组' }]);
  expect(vi.mocked(requestData).mock.lastCall![0]).toMatchObject({ url: '/a/addons/team_race/teamRaceSetting/getSetting' });

  answer({ list: [{ id: 1 }], total: 9 }, { count: 5 });
  expect(await platformApi.getTicketList()).toEqual({ list: [{ id: 1 }], count: 5 });

  answer([{ id: 1, mode_style: '2', mode_icon_type: 2, mode_icon: 'a.png', mode_title: '抽奖', symbol: 'draw' }]);
  const [{ params }] = await platformApi.getDefaultMenu();
  expect(params).toMatchObject({ mode_style: 2, mode_icon: '', mode_image: 'a.png', linkUrl: 'draw', linkName: '抽奖' });

  vi.mocked(requestData).mockResolvedValue({ code: 1, data: null, msg: '活动不存在' });
  await expect(platformApi.getAreas()).rejects.toThrow('活动不存在');
});
