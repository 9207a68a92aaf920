/** One text of a widget among several that are set alike. */
export interface LookRow {
  name?: string;
  /** Empty text where the user has emptied it. */
  fontSize?: number | string;
  color?: string;
  /** For scores below 0. */
  color2?: string;
  bold?: string;
  position?: string;
  /** Per cent. */
  width?: number | string;
  show?: number;
  /** Buttons have these besides. Their radius is stored as text. */
  content?: string;
  borderRadius?: number | string;
  border?: number;
}

export interface LookTableOptions {
  /** The cells behind the name, in this order. */
  cells: Exclude<keyof LookRow, 'name' | 'color2'>[];
  /** What the heading calls them. */
  headings?: Partial<Record<keyof LookRow, string>>;
  /** The names of the rows, where the records don't have them. */
  names?: string[];
  /** Rows can be dragged and renamed. */
  arrangeable?: boolean;
  /** The last row that is shown can't be hidden. */
  keepsOne?: boolean;
}
