import { choices } from '../../../kit/settings/setting-row';
import type { GradeStatistics } from '.';
import { definePanel } from '../../panel/panel';
import { FRACTION, SHOW_HIDE } from '../../panel/presets/choices';
import { ADMIN_TABS } from '../../panel/presets/tabs';
import { fontStyle } from '../../panel/presets/text';
import { GRADE_LAYOUT_ROWS } from '../parts/grades/rows';

export default definePanel<GradeStatistics>(
  {
    name: '基础设置',
    tip: '在左侧预览区域可拖动调整模块位置和大小；',
    folded: true,
    sections: [
      {
        title: '基础设置',
        rows: [
          { label: '背景颜色', path: 'look.bgColor', control: 'paint' },
          { label: '圆角', path: 'look.borderRadius', control: 'slider', range: [0, 100] },
          { label: '内上边距', path: 'look.paddingTop', control: 'slider', range: [0, 200] },
          { label: '内左右边距', path: 'look.paddingHorizontal', control: 'slider', range: [0, 200] },
          { label: '内下边距', path: 'look.paddingBottom', control: 'slider', range: [0, 200] },
        ],
      },
      {
        title: '标题样式',
        rows: [
          { label: '标题', path: 'look.titleStyle.show', control: 'radio', options: SHOW_HIDE },
          {
            shown: ({ look }) => look.titleStyle.show === 1,
            rows: [
              { label: '标题内容', path: 'look.titleStyle.content', control: 'text' },
              { label: '文字颜色', path: 'look.titleStyle.color', control: 'paint' },
              { label: '文字大小', path: 'look.titleStyle.fontSize', control: 'slider', range: [0, 200] },
              fontStyle('look.titleStyle'),
            ],
          },
        ],
      },
      {
        title: '等级模块布局',
        rows: [...GRADE_LAYOUT_ROWS, { label: '上边距', path: 'look.levelStyle.marginTop', control: 'slider', range: [0, 200] }],
      },
      {
        title: '模块样式',
        rows: [
          { label: '模块背景', path: 'look.levelStyle.bgColor', control: 'paint' },
          { label: '圆角', path: 'look.levelStyle.borderRadius', control: 'slider', range: [0, 200] },
          { label: '上下内边距', path: 'look.levelStyle.paddingVerticle', control: 'slider', range: [0, 200] },
        ],
      },
      {
        title: '模块名称',
        rows: [
          { label: '名称颜色', path: 'look.levelStyle.color', control: 'paint' },
          { label: '名称大小', path: 'look.levelStyle.nameSize', control: 'slider', range: [0, 200] },
          fontStyle('look.levelStyle', '名称样式'),
          { label: '下边距', path: 'look.levelStyle.marginBottom', control: 'slider', range: [0, 200] },
        ],
      },
      {
        title: '等级统计',
        rows: [
          {
            label: '展示样式',
            path: 'look.numStyle.displayType',
            control: 'radio',
            options: choices([1, '已评数量/总数量'], [2, '剩余数量']),
          },
          { label: '文字颜色', path: 'look.numStyle.color', control: 'paint' },
          { label: '文字大小', path: 'look.numStyle.fontSize', control: 'slider', range: [0, 200] },
          fontStyle('look.numStyle'),
          { label: '背景颜色', path: 'look.numStyle.bgColor', control: 'paint' },
          { label: '圆角', path: 'look.numStyle.borderRadius', control: 'slider', ...FRACTION },
          { label: '模块宽度', path: 'look.numStyle.width', control: 'slider', range: [0, 100], unit: '%' },
          { label: '模块高度', path: 'look.numStyle.height', control: 'slider', range: [0, 200] },
        ],
      },
      {
        title: '高级设置',
        rows: [
          {
            label: '展示位置',
            path: 'look.fixedType',
            control: 'radio',
            options: choices([1, '跟随页面滚动'], [2, '相对顶部固定'], [3, '相对底部固定']),
          },
        ],
      },
    ],
  },
  ...ADMIN_TABS,
);
