import type { CurrentPlayer } from '.';
import { definePanel } from '../../panel/panel';
import { ADMIN_TABS } from '../../panel/presets/tabs';
import { playerBoxSections } from '../parts/players/rows';

export default definePanel<CurrentPlayer>(
  { name: '基础设置', folded: true, sections: [...playerBoxSections('look')] },
  ...ADMIN_TABS,
);
