import type { SystemButtons } from '.';
import { definePanel } from '../../panel/panel';
import { ADMIN_TABS } from '../../panel/presets/tabs';
import ButtonTable from './ButtonTable.vue';

export default definePanel<SystemButtons>(
  {
    name: '基础设置',
    folded: true,
    sections: [
      {
        title: '样式设置',
        rows: [
          { control: ButtonTable },
          { label: '按钮宽度', path: 'look.btnWidth', control: 'slider', range: [0, 300] },
          { label: '按钮高度', path: 'look.btnHeight', control: 'slider', range: [0, 100] },
          { label: '按钮间距', path: 'look.btnSpacing', control: 'slider', range: [0, 100] },
        ],
      },
    ],
  },
  ...ADMIN_TABS,
);
