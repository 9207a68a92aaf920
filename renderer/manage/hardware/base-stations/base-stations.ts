import type { BaseStationEntry } from '@/bridge/channels/hardware';
import { SUNVOTE } from '../keypad-brands';

export interface ShownStation extends BaseStationEntry {
  /** Another listed station is set to the same number. */
  duplicateBaseNumber: boolean;
}

export function getBaseStationView(brand: number, stations: BaseStationEntry[]): 'brand-required' | 'empty' | 'ready' {
  if (brand !== SUNVOTE) return 'brand-required';
  return stations.length ? 'ready' : 'empty';
}

export function withDuplicateBaseNumbers(stations: BaseStationEntry[]): ShownStation[] {
  const numbers = stations.map(({ configuredBaseId, baseId }) => String(configuredBaseId ?? baseId).trim());
  return stations.map((station, index) => ({
    ...station,
    duplicateBaseNumber: numbers[index] !== '' && numbers.indexOf(numbers[index]) !== numbers.lastIndexOf(numbers[index]),
  }));
}
