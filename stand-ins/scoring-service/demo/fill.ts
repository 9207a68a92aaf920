import { callsOf, type Page } from './calls';
import { demo } from './data';
import { findDemo, type DemoIds } from './find';

/** Data addresses by path: the demo is one file that needs nothing beside it. */
const pictures = import.meta.glob<string>('./pictures/*', { query: '?inline', import: 'default', eager: true });

/** The serial numbers of the simulated keypads begin here. */
const FIRST_KEYPAD = 2_461_001_001;

interface Rule {
  judge_groups: { id: number; name: string; weight: number }[];
}

/** Sets up the demo activity, as an organiser would. Where it is already, it stays as it is. */
export async function fillDemo(baseURL: string): Promise<DemoIds> {
  const present = await findDemo(baseURL);
  if (present) return present;

  const { get, post, upload } = callsOf(baseURL);
  const create = async (endpoint: string, fields: object) => (await post<{ id: number }>(endpoint, fields)).id;
  const uploadPicture = async (name: string) => {
    const bytes = await (await fetch(pictures[`./pictures/${name}`])).blob();
    return upload(new File([bytes], name, { type: bytes.type }));
  };

  // It gets its name at the end: an attempt that broke off doesn't pass for the demo.
  const today = new Date().setHours(0, 0, 0, 0) / 1000;
  const times = { begin_time: today, end_time: today + 24 * 60 * 60 };
  const acid = await create('/active/create', { active_name: '示例活动（准备中）', ...times });
  const cover = await uploadPicture(demo.cover);
  await post('/active/uploadImg', { acid, img: cover });

  const [first] = await get<object[]>('/score_player_column/getList', { acid });
  const columns = demo.columns.map((name, index) => ({ ...(index === 0 ? first : { id: 0 }), name }));
  await post('/score_player_column/edit', { acid, columns });
  const [name, song] = await get<{ column: string }[]>('/score_player_column/getList', { acid });
  const players: number[] = [];
  for (const [player, title, picture] of demo.players)
    players.push(
      await create('/score_player/edit', {
        acid,
        id: 0,
        img: await uploadPicture(picture),
        [name.column]: player,
        [song.column]: title,
      }),
    );

  const judges: number[][] = [];
  let keypad = 0;
  for (const group of demo.groups) {
    const ofGroup: number[] = [];
    for (const judge of group.judges) {
      const device = group.keypads && { update_keypad: 1, key_id: ++keypad, key_sn: String(FIRST_KEYPAD + keypad - 1) };
      ofGroup.push(await create('/score_judge/edit', { acid, id: 0, name: judge, ...device }));
    }
    judges.push(ofGroup);
  }

  /** Round 0 stands for all rounds that share one rule. */
  const seatJudges = async (round_id: number) => {
    const { judge_groups } = await get<Rule>('/score_rule/getRule', { acid, round_id });
    await post('/score_round_judge/add', { acid, round_id, judge_ids: judges.flat() });
    const { list } = await get<Page<{ id: number; judge_id: number }>>('/score_round_judge/getList', { acid, round_id });
    for (const [index, { id: group_id }] of judge_groups.entries()) {
      const seats = list.filter(({ judge_id }) => judges[index].includes(judge_id)).map(({ id }) => id);
      await post('/score_round_judge/edit', { acid, round_id, id: seats.join(), group_id });
    }
  };

  const rule = await get<Rule>('/score_rule/getRule', { acid, round_id: 0 });
  await post('/score_rule/editRule', {
    ...rule,
    acid,
    tab_type: 1,
    score_rule_type: 1,
    judge_groups: demo.groups.map(({ name, weight }, sort) => ({ id: 0, name, weight, max_min_type: 2, num: 1, sort })),
    judge_score_rule_type: 2,
    dims: demo.dimensions.map((dimension, index) => ({
      id: -1 - index,
      pid: 0,
      min_score: 0,
      public_min_score: 0,
      public_max_score: dimension.max_score,
      weight: 100,
      level: '',
      ...dimension,
    })),
    sort_rule: '1',
  });
  await seatJudges(0);

  const round_weights: object[] = [];
  for (const round of demo.rounds) {
    const id = await create('/score_round/edit', { acid, id: 0, title: round.title });
    await post('/score_round_player/add', { acid, round_id: id, player_ids: players.slice(0, round.players) });
    round_weights.push({ id, weight: round.weight });
    if (!('groupWeights' in round)) continue;

    await post('/score_round/editOther', { acid, id, rule_type: 2 });
    const own = await get<Rule>('/score_rule/getRule', { acid, round_id: id });
    const judge_groups = own.judge_groups.map((group, index) => ({ ...group, weight: round.groupWeights[index] }));
    await post('/score_rule/editRule', { ...own, acid, tab_type: 1, judge_groups });
    await seatJudges(id);
  }
  const setting = await get<object>('/score_setting/getSetting', { acid });
  await post('/score_setting/editSetting', { ...setting, acid, on_comp_rank: 1, round_weights });

  await post('/active_template/saveTemplate', { ...demo.template, local_acid: acid, local_image: cover });
  await post('/active/edit', { acid, active_name: demo.name });
  return (await findDemo(baseURL))!;
}
