import type { CombinedRanking } from '.';
import { definePanel } from '../../panel/panel';
import { ADMIN_TABS } from '../../panel/presets/tabs';
import { rowNumRow, tableBorderRows, tableCellRows, tableColumnsRow, tableHeaderSection } from '../parts/ranking/rows';

export default definePanel<CombinedRanking>(
  {
    name: '基础设置',
    tip: '在左侧预览区域可拖动调整模块位置；',
    sections: [
      tableHeaderSection('style'),
      {
        title: '列表设置',
        rows: [tableColumnsRow('style'), ...tableCellRows('style'), rowNumRow, ...tableBorderRows('style')],
      },
    ],
  },
  ...ADMIN_TABS,
);
