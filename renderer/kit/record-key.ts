import { toRaw } from 'vue';

const keys = new WeakMap<object, number>();
let last = 0;

/** Tells records apart in a `v-for`, also those that store no id: a number that is the record's as long as it lives. */
export function recordKey(record: object): number {
  const own = toRaw(record);
  if (!keys.has(own)) keys.set(own, ++last);
  return keys.get(own)!;
}
