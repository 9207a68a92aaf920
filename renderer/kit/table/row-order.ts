type Row = object;

/** What can be dragged where. Without any of these, everything can. */
export interface DragRules<R extends Row = Row> {
  /** Rows change places only within their group. */
  groupDrag?: boolean;
  /** The field that tells a row's group. */
  groupKey?: string;
  /** Tells which rows can be dragged: a field that is true or 1, or a function. */
  draggableKey?: string | ((row: R) => boolean);
}

/** What a screen sends after a drop. With rules it covers the rows that can be dragged, of the same group. */
export interface RowOrder<R extends Row = Row> {
  /** With commas. */
  ids: string;
  data: R[];
  dragged: R;
  /** How many rows stand on the pages before. */
  start: number;
  groupId?: unknown;
  /** All rows, when `data` holds only a part of them. */
  allData?: R[];
}

export function canDrag<R extends Row>(row: R, { draggableKey }: DragRules<R>): boolean {
  if (!draggableKey) return true;
  return typeof draggableKey === 'function' ? draggableKey(row) : [true, 1].includes(field(row, draggableKey) as never);
}

/** Why a row can't take another one's place. */
export function refuseDrop<R extends Row>(dragged: R, target: R, rules: DragRules<R>): string | undefined {
  if (!canDrag(dragged, rules) || !canDrag(target, rules)) return '该行不可拖拽';
  if (!isSameGroup(dragged, target, rules)) return '只能在同一分组内进行拖拽排序';
}

export function moveRow<R extends Row>(rows: R[], from: number, to: number): R[] {
  return rows.toSpliced(from, 1).toSpliced(to, 0, rows[from]);
}

export function orderAfterDrop<R extends Row>(rows: R[], dragged: R, idKey: string, rules: DragRules<R>) {
  const data = rows.filter((row) => canDrag(row, rules) && isSameGroup(row, dragged, rules));
  const { groupDrag, draggableKey, groupKey = '' } = rules;
  return {
    ids: data.map((row) => field(row, idKey)).join(','),
    data,
    ...(groupDrag && { groupId: field(dragged, groupKey) }),
    ...((groupDrag || draggableKey) && { allData: rows }),
  };
}

const isSameGroup = (a: Row, b: Row, { groupDrag, groupKey = '' }: DragRules<never>) =>
  !groupDrag || field(a, groupKey) === field(b, groupKey);

const field = (row: Row, name: string) => (row as Record<string, unknown>)[name];
