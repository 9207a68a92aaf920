import type { PlayerPhoto } from '.';
import { definePanel } from '../../panel/panel';
import { position, size } from '../../panel/presets/box';
import { FRACTION, PICTURE_FIT } from '../../panel/presets/choices';
import { ADMIN_TABS } from '../../panel/presets/tabs';

export default definePanel<PlayerPhoto>(
  {
    name: '基础设置',
    tip: '在左侧预览区域可拖动调整模块位置；',
    sections: [
      {
        title: '基础设置',
        rows: [
          { label: '显示效果', path: 'params.fillType', control: 'radio', options: PICTURE_FIT },
          { label: '默认素材', path: 'params.defaultImg', control: 'picture', hint: '选手无照片时显示' },
        ],
      },
      {
        title: '样式设计',
        rows: [
          { label: '透明', path: 'params.opacity', control: 'slider', ...FRACTION },
          { label: '圆角', path: 'params.borderRadius', control: 'slider', ...FRACTION },
          { label: '旋转', path: 'params.rotateDegree', control: 'slider', range: [0, 360], unit: '度' },
          size('style'),
          position('style'),
        ],
      },
    ],
  },
  ...ADMIN_TABS,
);
