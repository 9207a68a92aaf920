/** How soon the management window can be used, and how quickly the scoring service lists many players. */
import { startApplication } from '../application';

const STARTS = 5;
const PLAYERS = 2_000;
const LISTS = 50;

const starts: number[] = [];
for (let count = 0; count < STARTS; count++) {
  const application = await startApplication({ args: [] });
  const browserUp = performance.now();
  const window = await application.window('#/');
  await window.getByRole('link', { name: '活动管理' }).click();
  starts.push(performance.now() - browserUp);
  if (count === STARTS - 1) await listPlayers(application);
  await application.stop();
}
console.log(`window usable after the browser is up   median ${median(starts)} ms`);

async function listPlayers({ service }: Awaited<ReturnType<typeof startApplication>>) {
  await service('active/create', { active_name: 'bench', begin_time: 1, end_time: 2 });
  const { list } = await service<{ list: { id: number }[] }>('active/getList');
  const acid = list[0].id;
  await service('score_player_column/edit', { acid, columns: [{ id: 0, name: '选手姓名' }] });
  const [column] = await service<{ column: string }[]>(`score_player_column/getList?acid=${acid}`);
  for (let number = 1; number <= PLAYERS; number++)
    await service('score_player/edit', { acid, id: 0, [column.column]: `选手 ${number}` });

  const times: number[] = [];
  for (let count = 0; count < LISTS; count++) {
    const start = performance.now();
    await service(`score_player/getList?acid=${acid}&page=0&limit=0`);
    times.push(performance.now() - start);
  }
  console.log(`list of ${PLAYERS} players                     median ${median(times)} ms`);
}

function median(values: number[]): string {
  return values.sort((a, b) => a - b)[Math.floor(values.length / 2)].toFixed(0);
}
