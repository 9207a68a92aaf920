import { choices, type Section } from '../../panel/panel';
import { BAND_COLOUR } from '../../panel/presets/flow';
import type { SignIn } from './elements';
import SignElementsTab from './SignElementsTab.vue';

export const ELEMENTS_TAB = { name: '信息设置', block: SignElementsTab };

export const ALIGNMENT = {
  label: '对齐方式',
  path: 'style.alignType',
  control: 'radio',
  options: choices(['left', '居左'], ['center', '居中'], ['right', '居右']),
} as const;

export const COLOURS = {
  title: '颜色设置',
  rows: [BAND_COLOUR, { label: '组件背景', path: 'style.itemBgColor', control: 'colour' }],
} satisfies Section<SignIn>;
