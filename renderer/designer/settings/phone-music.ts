import { definePanel } from '../panel/panel';
import type { PhonePage } from '../phone';
import { music } from './rows';

export default definePanel<PhonePage>({
  name: '全局音乐',
  sections: [{ title: '基础设置', rows: [music('document')] }],
});
