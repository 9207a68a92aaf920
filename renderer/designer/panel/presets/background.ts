/** The background that the record at a path keeps. `kinds` are those of `kit/backgrounds/background-fields.ts`. */
export const background = (at: string, kinds: readonly number[] = [0, 1]) =>
  ({ label: '页面背景', control: 'background', at, with: { options: kinds } }) as const;
