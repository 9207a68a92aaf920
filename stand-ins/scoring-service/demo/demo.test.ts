import { afterAll, expect, it } from 'vitest';
import { startTestService } from '../testing';
import { demo } from './data';
import { fillDemo } from './fill';

const service = await startTestService();
afterAll(() => service.close());

it('fills one activity, once', async () => {
  const ids = await fillDemo(service.address('/'));
  expect(await fillDemo(service.address('/'))).toEqual(ids);
  expect((await service.get('/active/getList')).total).toBe(1);

  const { acid } = ids;
  const players = await service.get('/score_player/getList', { acid });
  expect(players.list.map(({ columns }: { columns: { value: string }[] }) => columns.map(({ value }) => value))).toEqual(
    demo.players.map(([name, song]) => [name, song]),
  );
  for (const { img } of players.list)
    expect((await fetch(service.address(`/${img}`))).headers.get('content-type')).toBe('image/png');

  for (const [title, weights] of [
    ['初赛', ['70', '30']],
    ['决赛', [50, 50]],
  ] as const) {
    const { rule } = await service.get('/score_round/detail', { acid, round_id: ids.rounds[title] });
    expect(rule.judges).toHaveLength(10);
    expect(rule.judge_groups.map(({ weight }: { weight: number }) => weight)).toEqual(weights);
  }
  const ranking: { columns: { value: string }[] }[] = await service.get('/score_log/getRankList', {
    acid,
    round_id: ids.rounds.初赛,
  });
  const best = ranking.slice(0, 6).map(({ columns }) => columns[0].value);
  expect(best.sort()).toEqual(demo.players.slice(0, 6).map(([name]) => name).sort()); // prettier-ignore
  const seats = await service.get('/score_round_judge/getList', { acid, round_id: ids.rounds.决赛 });
  expect(seats.list.map(({ group_name }: { group_name: string }) => group_name)).toEqual(
    demo.groups.flatMap(({ name, judges }) => judges.map(() => name)),
  );
}, 60_000);
