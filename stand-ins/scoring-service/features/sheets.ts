import { Refusal, type Call } from '../call';
import { inOrder, type Endpoints, type List, type Service } from '../lists';
import { activityOf, columnsOf } from '../lookups';
import { download, Spreadsheet } from '../spreadsheets';
import { judgeList } from './judges';
import { playerList } from './players';

export function sheets({ records }: Service): Endpoints {
  /** What the screen shows, or the rows chosen in it. */
  const chosen = <T extends { id: number; sort: number }>(list: List<T>, call: Call) => {
    const ids = new Set(call.ids('ids'));
    return inOrder(list.rows(call)).filter((record) => (ids.size ? ids.has(record.id) : list.matches!(record, call)));
  };

  const makers: Record<string, (call: Call) => Spreadsheet> = {
    score_player(call) {
      const columns = columnsOf(records, activityOf(records, call).id);
      const rows = chosen(playerList(records), call).map(({ values }) => columns.map(({ column }) => values[column] ?? ''));
      return new Spreadsheet('选手', [columns.map(({ name }) => name), ...rows]);
    },
    score_judge(call) {
      const rows = chosen(judgeList(records), call).map((judge) => [
        judge.name,
        judge.verify_info,
        judge.key_id || '',
        judge.key_sn,
      ]);
      return new Spreadsheet('评委', [['评委信息', '验证信息', '打分器编码', '打分器SN'], ...rows]);
    },
  };

  return {
    'GET /zq/export/exportData': download((call) => {
      const symbol = call.text('symbol');
      if (!Object.hasOwn(makers, symbol)) throw new Refusal('不支持导出该数据');
      return makers[symbol](call);
    }),
  };
}
