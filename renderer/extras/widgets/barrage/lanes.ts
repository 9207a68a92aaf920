import type { Barrage } from '.';

/** Sample comments. `own` marks the viewer's own. */
const SAMPLES = [
  { content: '加油！', own: false },
  { content: '这首歌太好听了', own: false },
  { content: '为我们班的选手打call', own: false },
  { content: '我在现场，气氛特别好', own: true },
  { content: '期待决赛', own: false },
];

export interface Comment {
  content: string;
  own: boolean;
  /** Empty: the widget's colours are used. */
  colour: string;
  /** Distance from the left, in per cent of the width. */
  left: number;
}

/** One comment per lane, each further to the right than the one above. */
export function fillLanes({ params, style }: Barrage): Comment[] {
  return Array.from({ length: Math.min(params.barrageNum, 10) }, (_, lane) => ({
    ...SAMPLES[lane % SAMPLES.length],
    colour: drawColour(params.barrage_colourful, style),
    left: (100 / params.barrageNum) * lane,
  }));
}

function drawColour(mode: number, { colourfulList, textBgColor }: Barrage['style']): string {
  if (mode === 2) return colourfulList[Math.floor(Math.random() * colourfulList.length)] ?? '';
  if (mode !== 1) return '';
  const colour = anyColour();
  return colour === textBgColor ? anyColour() : colour;
}

function anyColour(): string {
  const colour = `#${Math.floor(Math.random() * 0x1000000)
    .toString(16)
    .padStart(6, '0')}`;
  return ['#000000', '#ffffff'].includes(colour) ? anyColour() : colour;
}
