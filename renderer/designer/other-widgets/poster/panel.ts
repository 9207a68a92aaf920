import { definePanel } from '../../panel/panel';
import { position, size } from '../../panel/presets/box';

export default definePanel<{ style: { left: number; top: number; width: number; height: number } }>({
  name: '海报设置',
  sections: [{ title: '基础设置', rows: [size('style'), position('style')] }],
});
