import type { JudgeStatus } from '.';
import { definePanel } from '../../panel/panel';
import { position } from '../../panel/presets/box';
import { ADMIN_TABS } from '../../panel/presets/tabs';
import { textStyle } from '../../panel/presets/text';

export default definePanel<JudgeStatus>(
  {
    name: '基础设置',
    tip: '在左侧预览区域可拖动调整模块位置和大小；',
    folded: true,
    sections: [
      {
        title: '基础设置',
        rows: [
          { label: '评委名称', path: 'look.showJudgeName', control: 'switch' },
          { label: '网络延迟', path: 'look.showDelay', control: 'switch' },
          { label: '文字颜色', path: 'look.color', control: 'paint' },
          { label: '文字大小', path: 'look.fontSize', control: 'slider', range: [0, 200] },
          { label: '行高', path: 'look.lineHeight', control: 'slider', range: [1, 3], step: 0.1, unit: '' },
          textStyle('look', 'left', 'center', 'right'),
        ],
      },
      { title: '高级设置', rows: [position('look')] },
    ],
  },
  ...ADMIN_TABS,
);
