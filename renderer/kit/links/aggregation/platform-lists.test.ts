import { expect, it } from 'vitest';
import { normalizeChildActivityList, normalizeChildEntryList, normalizePluginGroups, normalizePointList } from './platform-lists';

const page = (linkUrl: string, linkName: string, family = 'addons') => ({
  linkUrl,
  linkName,
  addons_type: family,
  source_type: family,
});

it.each([
  [normalizePointList, undefined, []],
  [
    normalizePointList,
    { data: { list: [{ point_id: 4, title: '主会场' }, { opid: 'p' }, { position_name: '东门' }] } },
    [
      { opid: 4, name: '主会场' },
      { key: 'point_name_2', name: '东门' },
    ],
  ],
  [
    normalizePluginGroups,
    { addons: [{ symbol: '/draw', name: '抽奖' }, { symbol: 'nameless' }], site: [] },
    [{ key: 'addons', label: '互动插件', rows: [page('draw', '抽奖')] }],
  ],
  [
    normalizePluginGroups,
    {
      addonsGroupList: [{ label: '个人中心', rows: [page('user', '我的')] }, { label: '空' }],
      siteGroupList: [{ name: '日程', source_type: 'site', list: [{ url: 'day', title: '今天' }] }],
    },
    [{ key: 'site_2', label: '日程', rows: [page('day', '今天', 'site')] }],
  ],
  [
    normalizeChildActivityList,
    [
      { scene_type: 'meeting', name: '会议', children: [{ acid: 3, title: '论坛' }, { acid: 4 }] },
      { id: 5, name: '晚宴' },
    ],
    [
      { child_acid: 3, child_name: '论坛', scene_symbol: 'meeting', scene_name: '会议' },
      { child_acid: 5, child_name: '晚宴', scene_symbol: '', scene_name: '' },
    ],
  ],
  [
    normalizeChildEntryList,
    {
      addons: [{ name: '抽奖', symbol: 'draw' }],
      online: [
        { name: '直播', url: 'https://example.org/#/live/room?id=3' },
        { name: '别处', url: 'https://example.org/live' },
      ],
      meeting: [{ name: '报名', symbol: 'form' }],
    },
    [
      { linkName: '直播', linkUrl: 'live/room' },
      { linkName: '抽奖', linkUrl: 'draw' },
    ],
  ],
])('%o reads %o', (normalize, answer, rows) => expect(normalize(answer)).toMatchObject(rows));
