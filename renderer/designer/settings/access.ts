import { getQueryValueByKey } from '../../lib/query';
import { choices } from '../../kit/settings/setting-row';
import { type PanelContext } from '../panel/panel';
import CrowdAccess from './CrowdAccess.vue';

interface WithAccess {
  document: { auth_type: number; auth_role: number; login_crowd: number };
}

/** A part of the online platform has participants with tickets. This edition opens none of its pages. */
const hasParticipants = () => getQueryValueByKey('scene_symbol') === 'aggregation';

/** Who may open the pages of a design on a phone. */
const VISITORS = {
  title: '权限设置',
  tip: [
    '提示：部分组件仅支持登录用户查看，请谨慎修改当前操作',
    '逻辑提示：',
    ' 手机端登录判断逻辑详细说明（判断逻辑遵循如下顺序）',
    ' 1、判断当前路由是否是“首页”，若是则根据type获取登录配置信息；',
    ' 2、判断当前路由是否是“自由页面”，若是则根据id获取登录配置信息；',
    ' 3、判断当前路由是否存在轮次id，若存在，则根据轮次id和插件标识获取登录配置信息；',
    ' 4、根据插件标识及tpye判断页面属于单页面还是多页面；若是单页面，则直接根据插件标识获取页面配置信息；若是多页面则根据页面类型获取配置信息；',
    ' 5、若页面登录配置数据未获取到，且该页面的路由属于自由页面，则默认配置规则是 2 即登录用户可见（必须登录或授权）',
  ].join('\n'),
  shown: (_: object, { role }: PanelContext) => role === 'admin' && !hasParticipants(),
  rows: [
    {
      label: '登录状态',
      path: 'document.auth_type',
      control: 'radio',
      options: choices([1, '全部用户'], [2, '登录用户']),
    },
  ],
} as const;

const PARTICIPANTS = {
  title: '权限设置',
  shown: (_: object, { role }: PanelContext) => role === 'admin' && hasParticipants(),
  rows: [
    { label: '登录状态', path: 'document.auth_type', control: 'radio', options: choices([1, '全部访客'], [2, '登录用户']) },
    {
      label: '登录角色',
      path: 'document.auth_role',
      control: 'radio',
      options: choices([0, '全部用户'], [1, '账号用户'], [2, '参会人用户']),
      shown: ({ document }: WithAccess) => document.auth_type === 2,
    },
    {
      shown: ({ document }: WithAccess) => document.auth_type === 2 && document.auth_role === 2,
      rows: [
        {
          label: '用户身份',
          path: 'document.login_crowd',
          control: 'radio',
          options: choices([0, '全部参会人'], [1, '指定身份']),
        },
        { label: '身份', control: CrowdAccess, shown: ({ document }: WithAccess) => document.login_crowd === 1 },
      ],
    },
  ],
} as const;

export const ACCESS = [VISITORS, PARTICIPANTS];
