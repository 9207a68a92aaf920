type Motion = [part: string, milliseconds: number, ...frames: Keyframe[]];

/** The picture rises over a plate, while light runs across it. */
const MOTIONS: Motion[] = [
  [
    '.picture',
    900,
    {},
    { offset: 0.18, transform: 'translateY(-3%) scale(1.025)' },
    { offset: 0.72, transform: 'translateY(-3%) scale(1.025)' },
    {},
  ],
  [
    '.plate',
    900,
    { opacity: 1, transform: 'scale(0.985)' },
    { offset: 0.14, opacity: 1, transform: 'scale(0.985)' },
    { offset: 0.72, opacity: 1 },
    { opacity: 0 },
  ],
  ['.sweep', 920, { opacity: 1, transform: 'translateX(-100%)' }, { opacity: 1, transform: 'translateX(100%)' }],
  [
    '.spark',
    760,
    { opacity: 0, transform: 'scale(0.3)' },
    { opacity: 1, transform: 'rotate(90deg)' },
    { opacity: 0, transform: 'scale(0.3) rotate(180deg)' },
  ],
];

/** Plays the animation that phones show when a cell is tapped. Another tap restarts it. */
export function pressCell({ currentTarget, offsetX, offsetY, target }: MouseEvent): void {
  const cell = currentTarget as HTMLElement;
  for (const [part, duration, ...frames] of MOTIONS) {
    const element = cell.querySelector(part)!;
    for (const running of element.getAnimations()) running.cancel();
    element.animate(frames, { duration, easing: 'ease-out' });
  }

  const inside = target as HTMLElement;
  const size = Math.max(cell.offsetWidth, cell.offsetHeight) * 1.35;
  const [x, y] = [offsetX + inside.offsetLeft, offsetY + inside.offsetTop];
  const around = { left: `${x - size / 2}px`, top: `${y - size / 2}px`, width: `${size}px` };
  cell.querySelector('.glow')!.animate(
    [
      { ...around, opacity: 1, transform: 'scale(0.1)' },
      { ...around, opacity: 0, transform: 'scale(1)' },
    ],
    { duration: 780, easing: 'ease-out' },
  );
}
