import { playerColumnList } from './players';
import { rules } from './rule';

/** What decides which columns a round's ranking has. Undefined until all of it is there: half of it would cost columns their looks. */
export function roundColumns() {
  const [fields, rule] = [playerColumnList(), rules()];
  return fields && rule && { fields, rule };
}
