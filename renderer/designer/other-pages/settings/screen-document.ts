import { definePanel, type PanelContext } from '../../panel/panel';
import type { ScreenPage } from '../../screen';
import { SCREEN_GROUND } from '../../settings/rows';
import { ADVANCED, basic } from '../../settings/screen-document';
import type { SamplePage } from '../sample-pages';
import { isModular, isOwn } from './rows';
import { symbolSections } from './symbol-settings';

/** Where pages have backgrounds of their own, all can have that of one. */
const ground = (form: ScreenPage, context: PanelContext) =>
  isOwn(form, context) || isModular(form, context) ? { ...SCREEN_GROUND, options: [0, 1, 2, 5] } : SCREEN_GROUND;

/** The settings of a whole design for the big screen in all editor modes. */
export const screenDocumentPanel = ({ symbolSetting }: SamplePage) =>
  definePanel<ScreenPage>({
    name: '全局设置',
    sections: [basic(ground), ...symbolSections<ScreenPage>(symbolSetting), ADVANCED],
  });
