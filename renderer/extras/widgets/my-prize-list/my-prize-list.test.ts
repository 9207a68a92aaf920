// @vitest-environment node
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { PrizeRecord, RedeemSetting } from '../../../api/prizes';
import { openPage } from '../../../api/testing';

openPage(3018, 'http://localhost:3018/');
const { createPrizeService } = await import('./prize-service');
const rules = await import('./prize-rules');
afterEach(() => vi.restoreAllMocks());

describe('the fields of a card', () => {
  it('keep their stored order and status, and none is missing or there twice', () => {
    const stored = [
      { field: 'create_time', status: 0 },
      { field: 'colour', status: 1 },
      { field: 'img', name: '照片' },
      { field: 'create_time', status: 1 },
    ];
    expect(rules.normalizeDisplayFields(stored).map(({ field, name, status }) => `${field} ${name} ${status}`)).toEqual([
      ...['create_time 获奖时间 0', 'img 奖品图片 1', 'type 奖品类型 1'],
      ...['draw_level 奖项名称 1', 'draw_name 奖品名称 1', 'symbol_name 获奖环节 1'],
    ]);
  });
});

it.each<[PrizeRecord, type: string, action: string, look: string, step: string]>([
  [{ type: 2, pay_status: 2 }, '现金红包', '已提现', 'disabled', 'cash'],
  [{ type: 5, price: 100, pay_status: 1 }, '现金红包', '发放中', 'primary', 'cash'],
  [{ type: 2, pay_status: 1, notice: '失败后将重新发放' }, '现金红包', '发放中', 'primary', 'cash'],
  [{ type: 5, draw_type: '优惠券', hexiao_type: 1 }, '优惠券', '查看', 'primary', 'none'],
  [{ type: 0, hexiao_type: 3 }, '实物奖品', '立即兑奖', 'primary', 'mail'],
  [{ type: 0, hexiao_type: 3, prize_address: { name: '王芳' } }, '实物奖品', '等待邮寄', 'outline', 'mail'],
  [{ type: 1, hexiao_type: 2, hexiao_time: 1_700_000_000 }, '实物奖品', '已兑奖', 'disabled', 'done'],
  [{ hexiao_type: 6 }, '--', '查看', 'primary', 'qrcode'],
])('knows what to do about %j', (prize, type, action, look, step) => {
  const { getPrizeTypeText, getPrizeActionText, getPrizeActionClass, stepOf } = rules;
  expect([getPrizeTypeText(prize), getPrizeActionText(prize), getPrizeActionClass(prize), stepOf(prize)]).toEqual([
    ...[type, action, look, step],
  ]);
});

it.each<[string, RedeemSetting, string | undefined]>([
  ['nobody may', { on_addr_edit: 0 }, undefined],
  ['at any time', { on_addr_edit: 1, addr_edit_end: 1 }, 'open'],
  ['seconds', { on_addr_edit: 1, addr_edit_type: 2, addr_edit_start: 1_700_000_000 }, 'early'],
  ['milliseconds', { on_addr_edit: '1', addr_edit_type: '2', addr_edit_end: 1_600_000_000_000 }, 'late'],
  ['words', { on_addr_edit: 1, addr_edit_type: 2, addr_edit_start: '2020-01-01', addr_edit_end: '2021-06-01 08:00' }, 'open'],
])('says when an address can be changed: %s', (_, setting, state) =>
  expect(rules.addressWindow(setting, 1_610_000_000_000)?.state).toBe(state),
);

it('makes telephone numbers in a track ready to be called', () => {
  const parts = rules.convertPhoneToLink('派送中，请联系+86 13800138000或010-12345678');
  expect(parts.flatMap(({ href }) => href ?? [])).toEqual(['tel:+8613800138000', 'tel:01012345678']);
});

describe('the prize service', () => {
  /** Mocks `fetch`: each call returns the next of `data`. */
  function answer(...data: unknown[]) {
    return vi.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({ code: 0, data: data.shift() }));
  }
  const prizes = (count: number) => Array.from({ length: count }, (_, id) => ({ id }));

  it.each([
    [
      'counts all',
      [
        { list: prizes(10), total: 13 },
        { list: prizes(3), total: 13 },
      ],
      [false, true],
    ],
    [
      'counts pages',
      [
        { rows: prizes(10), last_page: 2 },
        { rows: prizes(10), last_page: 2, current_page: 2 },
      ],
      [false, true],
    ],
    ['counts nothing', [prizes(10), prizes(7)], [false, true]],
  ])('has a last page when it %s', async (_, pages, last) => {
    answer(...pages);
    const service = createPrizeService();
    expect([(await service.load(1, 0)).isLast, (await service.load(2, 0)).isLast]).toEqual(last);
  });

  it('asks for the prizes that the organiser has chosen', async () => {
    const asked = answer([], [], []);
    const service = createPrizeService({ symbol: 'design' });
    for (const dataType of [0, 1, 2]) await service.load(1, dataType);
    const types = asked.mock.calls.map(([address]) => new URL(String(address)).searchParams.get('type'));
    expect(types).toEqual(['1', '2', '1']);
  });

  it('opens a prize without settings that are refused', async () => {
    answer()
      .mockResolvedValueOnce(Response.json({ code: 0, data: { code: 'A1' } }))
      .mockResolvedValueOnce(Response.json({ code: 1, message: '未设置' }));
    const opened = await createPrizeService().open({ id: 1 });
    expect(opened).toEqual({ prize: { id: 1, code: 'A1' }, setting: {} });
  });

  it('says why a courier knows nothing', async () => {
    answer({ returnCode: '408' }, { returnCode: '999' });
    const service = createPrizeService();
    await expect(service.track({})).rejects.toThrow('电话号码校验不通过');
    await expect(service.track({})).rejects.toThrow('物流信息获取失败');
  });
});
