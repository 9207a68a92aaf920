/** A group of the palette. Its widgets stand in this order; "score-singleScore1" is "singleScore1" of the group "score". */
interface PaletteGroup {
  type: string;
  name: string;
  widgets: string;
}

/** What administrators can place. Widgets that stand in no palette are drawn where a stored design holds them. */
const PALETTES: Record<'phone' | 'screen', PaletteGroup[]> = {
  phone: [
    { type: 'mobilepublic', name: '通用组件', widgets: 'partake loading brand brandVideo' },
    {
      type: 'basic',
      name: '通用组件',
      widgets:
        'picture video richText hotArea blank sign swipe barrage countdown cube title listMenu empower ad myPrizeList notice contacts',
    },
    {
      type: 'drag',
      name: '拖拽组件',
      widgets:
        'freedom plugin image colorBlock videoFullScreen videoDrag text button sign specialSign poster auth horseLamp dataImage ' +
        'dataText childAuth cube swipe dataPoints userInfo',
    },
    {
      type: 'score',
      name: '评分组件',
      widgets:
        'status btns judgeList judgeLogin roundList playerList batchLevelScore playerInfo1 singleScore1 levelRule levelRule2 ' +
        'rankBtn detailBtn multiScore1 rank1',
    },
  ],
  screen: [
    { type: 'screenpublic', name: '通用组件', widgets: 'logo carousel partake logoPublic carouselPublic partakePublic' },
    { type: 'drag', name: '基础组件', widgets: 'image colorBlock videoFullScreen videoDrag text qrcode' },
    { type: 'score', name: '评分组件', widgets: 'judgeList playerPhoto detailData rank comprehensiveRank rank2' },
  ],
};

/** A kind of page: what it is for, the scoring widgets that ordinary users find there, and where its templates are filed. */
interface PageType {
  name: string;
  widgets: 'all' | string;
  hook: string;
}

export const pageType = (type: string, name: string, widgets = 'all'): [string, PageType] => [
  type,
  { name, widgets, hook: `skin_${type}` },
];

/** The scoring pages by their type. All others, such as custom pages, count as "default". */
export const PAGE_TYPES: Record<'phone' | 'screen', Map<string, PageType>> = {
  phone: new Map([
    ['default', { name: '现场评分', widgets: 'all', hook: 'skin_score' }],
    pageType('score_mobile_global', '统一设置', 'status btns'),
    pageType('score_mobile_poster', '封面', ''),
    pageType('score_mobile_judgelist', '评委列表', 'judgeList'),
    pageType('score_mobile_login', '评委登录', 'judgeLogin'),
    pageType('score_mobile_roundlist', '场次列表', 'roundList'),
    pageType('score_mobile_playerlist', '选手列表', 'playerList'),
    pageType('score_mobile_singlescore', '单项评分', 'playerInfo1 singleScore1 rankBtn detailBtn'),
    pageType('score_mobile_dimscore', '多维度评分', 'playerInfo1 multiScore1 rankBtn detailBtn'),
    pageType('score_mobile_rank', '排行榜', 'rank1'),
    pageType('score_mobile_noscore', '无需评分'),
  ]),
  screen: new Map([
    ['default', { name: '现场评分', widgets: 'all', hook: 'skin_score_screen' }],
    pageType('score_screen_introduction', '活动介绍页'),
    pageType('score_screen_rule', '活动规则页'),
    pageType('score_screen_judgeinfo', '评委介绍页'),
    pageType('score_screen_playerinfo', '选手介绍页'),
    pageType('score_screen_score', '选手打分页'),
    pageType('score_screen_detail', '详细分数页'),
    pageType('score_screen_rank', '排行榜页'),
    pageType('score_screen_award', '颁奖页'),
    pageType('score_screen_comprehensive', '综合排行榜页'),
  ]),
};

export const designSymbolData = (terminal: 'phone' | 'screen', type: unknown): PageType =>
  PAGE_TYPES[terminal].get(String(type)) ?? PAGE_TYPES[terminal].get('default')!;

/** What ordinary users find among the free widgets of every page. */
const FREE = 'image colorBlock text';

/** The palette of a page type: groups of module names, none of them empty. */
export function paletteOf(terminal: 'phone' | 'screen', type: unknown, role: 'user' | 'admin') {
  const offered: Record<string, string> = { drag: FREE, score: designSymbolData(terminal, type).widgets };
  return PALETTES[terminal]
    .map((group) => {
      const all = group.widgets.split(' ');
      const allowed = role === 'admin' || offered[group.type] === 'all' ? all : (offered[group.type]?.split(' ') ?? []);
      const modules = all.filter((widget) => allowed.includes(widget)).map((widget) => `${group.type}-${widget}`);
      return { type: group.type, name: group.name, modules };
    })
    .filter(({ modules }) => modules.length);
}
