import type { PlayerColumn } from '../../../../api';
import type { ScoreTextBox } from '../text-box';

/** Where a player's photo and fields stand, and how they look. */
export const photoStyle = { show: 1, fillType: 'cover', borderRadius: 0.1, w: 200, h: 200, l: 0, t: 0 };
export const infoStyle = { showLabel: 1, infoList: [] as InfoBox[] };

export type InfoBox = ScoreTextBox & Pick<PlayerColumn, 'id' | 'name' | 'column'> & { position: string };

/** New fields stand one below the other, beneath the photo's first place. */
export const infoPlace = (place: number) => ({ w: 200, h: 50, l: 0, t: 220 + 60 * place });
