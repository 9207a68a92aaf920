import type { PlayerInfo } from '.';
import { definePanel } from '../../panel/panel';
import { playerBoxSections } from '../../panel/presets/player-boxes';
import { ADMIN_TABS } from '../../panel/presets/tabs';

export default definePanel<PlayerInfo>({ name: '基础设置', sections: [...playerBoxSections('style')] }, ...ADMIN_TABS);
