import type { JudgeRanking } from '.';
import { definePanel } from '../../panel/panel';
import { SHOW_HIDE } from '../../panel/presets/choices';
import { ADMIN_TABS } from '../../panel/presets/tabs';
import { fontStyle } from '../../panel/presets/text';
import { tableBorderRows, tableCellRows, tableColumnsRow, tableHeaderSection } from '../parts/ranking/rows';

export default definePanel<JudgeRanking>(
  {
    name: '基础设置',
    folded: true,
    sections: [
      {
        title: '标题设置',
        rows: [
          { label: '标题显隐', path: 'look.titleStyle.show', control: 'radio', options: SHOW_HIDE },
          {
            shown: ({ look }) => look.titleStyle.show === 1,
            rows: [
              { label: '标题文案', path: 'look.titleStyle.content', control: 'text' },
              { label: '文字颜色', path: 'look.titleStyle.color', control: 'paint' },
              { label: '文字大小', path: 'look.titleStyle.fontSize', control: 'slider', range: [1, 100] },
              fontStyle('look.titleStyle'),
              { label: '上边距', path: 'look.titleStyle.marginTop', control: 'slider', range: [0, 400] },
            ],
          },
        ],
      },
      tableHeaderSection('look'),
      {
        title: '列表设置',
        rows: [
          tableColumnsRow('look'),
          ...tableCellRows('look'),
          ...tableBorderRows('look'),
          { label: '上边距', path: 'look.tableStyle.marginTop', control: 'slider', range: [0, 200] },
          { label: '左右边距', path: 'look.tableStyle.marginHorizon', control: 'slider', range: [0, 200] },
        ],
      },
      {
        title: '返回按钮',
        rows: [
          { label: '按钮背景', path: 'look.btnStyle.bgColor', control: 'paint' },
          { label: '文字颜色', path: 'look.btnStyle.color', control: 'paint' },
          { label: '下边距', path: 'look.btnStyle.marginBottom', control: 'slider', range: [0, 200] },
        ],
      },
    ],
  },
  ...ADMIN_TABS,
);
