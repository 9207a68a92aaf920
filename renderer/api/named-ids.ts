import type { StoredDesign } from './design-document';

/**
 * Where designed pages name records of their activity by ids: columns of rankings, bound values, groups of judges, and levels of single
 * dimensions. Pages may be JSON within JSON, so a quote here stands for an escaped one, too.
 */
const PLACES = {
  rounds: '(?<="column":"round)\\d+',
  judge_groups: '(?<="column":"judge_group_|"groupId":"?|"bindField":"group(Max|Min)?Score","bindId":"?)\\d+',
  sections: '(?<="bindField":"additionalScore","bindId":"?)\\d+',
  dims: '(?<="bindField":"dimScore","bindId":"?)\\d+|(?<=")\\d+(?=":{"onLevel")',
};

/** For each kind of record the new ids by the old ones. */
export type NewIds = Partial<Record<keyof typeof PLACES, Map<string, number>>>;

/** The design with its pages as they have to be among copies of these records. */
export function renameIds(design: StoredDesign, newIds: NewIds): StoredDesign {
  let text = JSON.stringify(design);
  for (const [kind, place] of Object.entries(PLACES)) {
    const ids = newIds[kind as keyof NewIds];
    text = text.replace(new RegExp(place.replaceAll('"', '\\\\*"'), 'g'), (id) => String(ids?.get(id) ?? id));
  }
  return JSON.parse(text);
}
