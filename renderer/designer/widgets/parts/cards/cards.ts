import type { CSSProperties } from 'vue';
import { resettable } from '../../define';
import { backgroundLook } from '../../looks';

/** What lies behind a card or a part of it. `bgType` 1 is a colour, 2 a picture. */
export const ground = (bgColor = '#fff') => ({ bgType: 1, ...resettable({ bgColor, bgImg: '' }) });

export const groundLook = ({ bgType, bgColor, bgImg }: { bgType: number; bgColor: string; bgImg: string }): CSSProperties =>
  backgroundLook({ bg_type: bgType - 1, bg_color: bgColor, bg_imgUrl: bgImg });

/** The stored name of the gap between cards is spelt so. */
export const cardStyle = { zoom: 1, marginHorinzon: 10, marginVertical: 10, padding: 0, ...ground() };

/** `type` 1: as many rows of `maxCol` cards as it takes; 2: so many rows, each with a number of its own. */
export const listStyle = { type: 1, maxCol: 5, rowNum: 1, numList: [] as { num: number }[], alignType: 1 };

/** Corners are a fraction of half the usual height. */
export const photoStyle = { show: 1, heightType: 1, height: 100, fillType: 'cover', borderRadius: 0 };

/** Which cards, counted from 0, stand in which row. Those that find no place are left out. */
export function cardRows(count: number, { type, rowNum, numList, ...list }: typeof listStyle): number[][] {
  const maxCol = list.maxCol || listStyle.maxCol;
  const sizes =
    type === 2
      ? Array.from({ length: Math.min(rowNum || 1, 1000) }, (_, row) => numList[row]?.num || maxCol)
      : Array<number>(Math.ceil(count / maxCol)).fill(maxCol);
  let next = 0;
  return sizes.map((size) => Array.from({ length: Math.max(0, Math.min(size, count - next)) }, () => next++));
}

/** Spreads cards over rows as evenly as they can be. Each row has `least` before the rest is shared out, and 1 to 20 at the end. */
export function spreadCards(count: number, rows: number, least = 0): { num: number }[] {
  const share = Math.max(least, Math.floor(count / rows));
  return Array.from({ length: rows }, (_, row) => ({ num: Math.max(1, Math.min(share + (row < count % rows ? 1 : 0), 20)) }));
}
