import { choices } from '../../kit/settings/setting-row';

export const SUNVOTE = 1;

/** As the hardware setting stores them. */
export const KEYPAD_BRANDS = choices([0, '无'], [SUNVOTE, 'SunVote（中天电子）']);
