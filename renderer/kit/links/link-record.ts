/** Where a tap leads. `linkType` says what the other fields mean. */
export interface LinkRecord {
  linkType?: number;
  linkUrl?: string | number;
  /** What designers read in the field. */
  linkName?: string;
  [more: string]: unknown;
}

/** A record with a link in it, under `linkOptions`, or with a prefix under `PREFIX_linkOptions`. */
export type LinkHolder = object;

const named = (prefix: string, name: string) => (prefix ? `${prefix}_${name}` : name);
const fieldsOf = (holder: LinkHolder) => holder as Record<string, unknown>;

/** The stored link. What older records kept beside it still counts, and comes first. */
export function linkOf(holder: LinkHolder, prefix = ''): LinkRecord {
  const fields = fieldsOf(holder);
  const stored = fields[named(prefix, 'linkOptions')] as LinkRecord | undefined;
  const older = ['linkType', 'linkUrl', 'linkName'].map((name) => [name, fields[named(prefix, name)]]);
  return { ...stored, ...Object.fromEntries(older.filter(([, value]) => value)) };
}

export function setLink(holder: LinkHolder, link: LinkRecord, prefix = ''): void {
  const fields = fieldsOf(holder);
  fields[named(prefix, 'linkOptions')] = link;
  if (!(named(prefix, 'linkUrl') in fields)) return;
  const emptied = { linkType: 0, linkUrl: '', linkName: '', linkAcid: '' };
  for (const [name, value] of Object.entries(emptied)) fields[named(prefix, name)] = value;
}
