import type { Prize, PrizeAddress, RedeemSetting, TrackEntry } from '../../../api/prizes';

export type AddressForm = Pick<PrizeAddress, 'name' | 'phone' | 'address'>;

/** Where prizes come from, and what can be done about them. Failures have messages for the winner. */
export interface PrizeSource {
  /** Shown at once. Without it the first page is asked for. */
  first?: Prize[];
  load(page: number, dataType: number): Promise<{ prizes: Prize[]; isLast: boolean }>;
  open(prize: Prize): Promise<{ prize: Prize; setting: RedeemSetting }>;
  /** These answer what has changed about the prize. */
  verify(prize: Prize, password: string): Promise<Partial<Prize>>;
  redeem(prize: Prize): Promise<Partial<Prize>>;
  pay(prize: Prize): Promise<Partial<Prize>>;
  reload(prize: Prize): Promise<Partial<Prize>>;
  /** Answers what to tell the winner, if anything. */
  saveAddress(prize: Prize, address: AddressForm, isChange: boolean): Promise<string>;
  /** Throws when the courier knows nothing. */
  track(prize: Prize): Promise<TrackEntry[]>;
}
