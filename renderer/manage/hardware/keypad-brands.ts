import { choices } from '../../kit/settings/setting-row';

export const NO_KEYPADS = 0;
export const SUNVOTE = 1;

/** As the hardware setting stores them. */
export const KEYPAD_BRANDS = choices([NO_KEYPADS, '无'], [SUNVOTE, 'SunVote（中天电子）']);
