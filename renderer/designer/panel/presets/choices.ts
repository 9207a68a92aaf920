import { choices } from '../../../kit/settings/setting-row';

export const SHOW_HIDE = choices([1, '显示'], [0, '隐藏']);
export const SHOWN_OR_NOT = choices([1, '显示'], [0, '不显示']);
export const HIDE_SHOW = choices([0, '隐藏'], [1, '显示']);
export const DEFAULT_OWN = choices([1, '默认'], [2, '自定义']);
export const SIDES = choices(['left', '居左'], ['center', '居中'], ['right', '居右']);
export const PICTURE_FIT = choices(['contain', '自适应'], ['cover', '自动截取'], ['fill', '拉伸']);
/** The same for pictures that are drawn as backgrounds. */
export const GROUND_FIT = choices(['contain', '自适应'], ['cover', '自动截取'], ['100% 100%', '拉伸']);
export const PER_LINE = choices([1, '1行1个'], [2, '1行2个'], [3, '1行3个'], [4, '1行4个']);

/** For a slider whose value is a fraction: `{ …, ...FRACTION }`. */
export const FRACTION = { range: [0, 1], step: 0.01, unit: '' } as const;
