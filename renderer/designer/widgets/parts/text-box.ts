import type { CSSProperties } from 'vue';
import { designTextColor } from '../../../kit/colour/colour-value';

/** A text that the user places within a widget. */
export interface ScoreTextBox {
  /** A title. What shows a score has none. */
  content?: string;
  /** What it is, as the settings call it. */
  name?: string;
  show: number;
  /** Empty text once the user has emptied it. */
  fontSize: number | string;
  color: string;
  /** For scores below 0. */
  color2?: string;
  bold: string;
  w: number;
  h: number;
  l: number;
  t: number;
}

export const PLACE_NAMES = { left: 'l', top: 't', width: 'w', height: 'h' };

export const textBoxLook = ({ fontSize, color, bold }: Pick<ScoreTextBox, 'fontSize' | 'color' | 'bold'>): CSSProperties => ({
  ...designTextColor(color),
  fontSize: `${Number(fontSize)}px`,
  fontWeight: bold,
  lineHeight: 1.2,
});
