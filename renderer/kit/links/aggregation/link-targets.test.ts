import { expect, it } from 'vitest';
import { createAggregationLinkForm } from '../../../lib/link-form';
import { buildAggregationLinkOptions, getAggregationActiveKey } from './link-targets';

const typed = (link_mode: 'link' | 'phone' | 'weapp', fields: object) => ({
  ...createAggregationLinkForm({ link_mode, ...fields }),
});
const BAD_PHONE = '请填写正确的电话号码或手机号码';

it.each([
  ['activity_page', { entry_key: 'info' }, { linkType: 2, addons_type: 'meeting', linkName: '活动信息页' }],
  ['activity_page', { entry_key: 'new' }, { linkUrl: 'site', ext: { entry_key: 'new' } }],
  ['activity_page', { entry_key: 'logout' }, { linkType: 10, linkUrl: 'logout', ext: { entry_key: 'logout' } }],
  ['diy_page', { id: 7, name: '指南' }, { linkType: 1, linkUrl: 7, addons_symbol: 'design' }],
  ['crowd', { crowd_id: 'c1', crowd_name: '嘉宾' }, { linkType: 9, linkUrl: 'c1', linkName: '嘉宾' }],
  ['crowd_ticket', {}, { linkType: 11, linkName: '指定身份-门票' }],
  ['checkin', { entry_key: 'autonomous_checkin' }, { linkType: 12, linkName: '自主验票' }],
  ['checkin', { point_id: 'p1', point_name: '主会场' }, { linkUrl: 'aggregation/ticket_detail', linkName: '参会人详情-主会场' }],
  ['profile', { entry_key: 'my_order' }, { linkType: 13, linkUrl: 'aggregation/my_order' }],
  ['plugin', { linkUrl: 'draw', linkName: '抽奖', addons_type: 'site' }, { linkType: 2, ext: { source_type: 'site' } }],
  ['child_activity', { child_acid: 3, child_name: '论坛' }, { linkType: 14, linkUrl: 'meeting/child_login', linkName: '论坛' }],
  ['map', { lat: 1, lng: 2, title: '剧院', address: '' }, { linkType: 7, linkUrl: '1,2', map_title: '剧院' }],
  ['external', typed('link', { url: ' https://example.org ' }), { linkType: 3, linkUrl: 'https://example.org' }],
  ['external', typed('link', { url: 'ftp://example.org' }), '外部链接仅支持 http:// 或 https://'],
  ['external', typed('phone', { phone: '+86 010-12345678' }), { linkUrl: 'tel:+86 010-12345678' }],
  ['external', typed('phone', { phone: '12345' }), BAD_PHONE],
  ['external', typed('phone', { phone: '10086转1' }), BAD_PHONE],
  ['external', typed('weapp', { weappModes: [] }), '请选择跳转方式'],
  ['shop', {}, 'Unsupported aggregation link type: shop'],
] as const)('links to %s: %o', (kind, choice, expected) => {
  const build = () => buildAggregationLinkOptions(kind, choice);
  if (typeof expected === 'string') return expect(build).toThrow(expected);
  expect(build()).toMatchObject(expected);
  expect(getAggregationActiveKey(build())).toBe(kind);
});
