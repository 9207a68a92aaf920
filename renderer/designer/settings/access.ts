import { choices } from '../../kit/settings/setting-row';
import type { PhonePage } from '../phone';
import type { Section } from '../panel/panel';
import { forAdmins } from '../panel/presets/tabs';

/** Who may open the pages of a design on a phone. */
export const ACCESS: Section<PhonePage> = {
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
  shown: forAdmins,
  rows: [
    {
      label: '登录状态',
      path: 'document.auth_type',
      control: 'radio',
      options: choices([1, '全部用户'], [2, '登录用户']),
    },
  ],
};
