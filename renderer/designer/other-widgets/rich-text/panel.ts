import type { RichText } from '.';
import { definePanel } from '../../panel/panel';
import { ANIMATION } from '../../panel/presets/tabs';
import { COLOURS, CORNERS, MARGINS } from '../parts/band/rows';

export default definePanel<RichText>(
  {
    name: '富文本设置',
    sections: [{ title: '富文本', rows: [{ path: 'params.content', control: 'html' }] }, COLOURS, MARGINS, CORNERS],
  },
  ANIMATION,
);
