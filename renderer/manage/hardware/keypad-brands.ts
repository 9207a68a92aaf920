export const NO_KEYPADS = 0;
export const SUNVOTE = 1;

/** As the hardware setting stores them. */
export const KEYPAD_BRANDS = [
  { value: NO_KEYPADS, label: '无' },
  { value: SUNVOTE, label: 'SunVote（中天电子）' },
];
