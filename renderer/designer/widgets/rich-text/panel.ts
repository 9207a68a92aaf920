import type { RichText } from '.';
import { definePanel } from '../../panel/panel';
import { BAND_COLOUR, CORNERS, MARGINS } from '../../panel/presets/flow';
import { ANIMATION } from '../../panel/presets/tabs';

export default definePanel<RichText>(
  {
    name: '富文本设置',
    sections: [
      { title: '富文本', rows: [{ path: 'params.content', control: 'html' }] },
      {
        title: '颜色设置',
        rows: [BAND_COLOUR, { label: '组件背景', path: 'style.itemBgColor', control: 'colour' }],
      },
      MARGINS,
      CORNERS,
    ],
  },
  ANIMATION,
);
