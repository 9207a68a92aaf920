import { choices } from '../../../kit/settings/setting-row';
import type { DetailData } from '.';
import { definePanel } from '../../panel/panel';
import { HIDE_SHOW } from '../../panel/presets/choices';
import { ADMIN_TABS } from '../../panel/presets/tabs';
import { textStyle } from '../../panel/presets/text';
import { isWeighted } from './binding';
import BindingField from './BindingField.vue';

export default definePanel<DetailData>(
  {
    name: '基础设置',
    tip: '在左侧预览区域可拖动调整模块位置；',
    sections: [
      {
        title: '数据绑定',
        rows: [
          { label: '绑定数据', control: BindingField },
          {
            label: '数据类型',
            path: 'params.scoreType',
            control: 'radio',
            options: choices([1, '原始分'], [2, '权重分']),
            shown: ({ params }) => isWeighted(params),
          },
        ],
      },
      {
        title: '样式设置',
        rows: [
          { label: '标签显隐', path: 'style.showLabel', control: 'radio', options: HIDE_SHOW },
          { label: '文字大小', path: 'style.fontSize', control: 'slider', range: [1, 400] },
          { label: '行高', path: 'style.lineHeight', control: 'slider', range: [1, 2.5], step: 0.1, unit: '倍' },
          { label: '字距', path: 'style.letterSpacing', control: 'slider', range: [0, 100], unit: '%' },
          { label: '左右内边距', path: 'style.paddingHorizontal', control: 'slider', range: [0, 50] },
          { label: '文字颜色', path: 'style.color', control: 'paint' },
          { label: '背景颜色', path: 'style.bgColor', control: 'paint' },
          textStyle('style', 'left', 'center', 'right'),
        ],
      },
    ],
  },
  ...ADMIN_TABS,
);
