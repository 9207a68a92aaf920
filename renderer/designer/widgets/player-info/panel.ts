import type { PlayerInfo } from '.';
import { definePanel } from '../../panel/panel';
import { playerBoxSections } from '../parts/players/rows';
import { ADMIN_TABS } from '../../panel/presets/tabs';

export default definePanel<PlayerInfo>({ name: '基础设置', sections: [...playerBoxSections('style')] }, ...ADMIN_TABS);
