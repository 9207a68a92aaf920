import { keypadControl } from './control';

const USAGE = `Handles the simulated base stations and keypads.

  list                          what there is
  press STATION KEYPAD SCORE    presses a keypad while scoring runs
  unplug STATION                takes a base station away
  plug STATION                  brings it back
  fail [COMMAND]                the next command (that one, or any) fails
  hang [COMMAND]                it is never answered
  refuse [STATION]              the next start or stop of scoring is refused by the station
  silence [STATION]             the station never confirms it

Without VI_ZUREV_ACCEPTANCE_DATA_DIR, this reaches the application that was started last. To reach one that runs with this
variable, set it here too.`;

const [order, ...words] = process.argv.slice(2);
const args = words.map((word) => (/^\d+(\.\d+)?$/.test(word) ? Number(word) : word));
const hardware = keypadControl();

try {
  switch (order) {
    case 'list':
      for (const { baseId, name, pluggedIn, keypads } of await hardware.list()) {
        console.log(`Base station ${baseId} "${name}"${pluggedIn ? '' : ', not plugged in'}`);
        for (const { keyId, keySn, model } of keypads) console.log(`  keypad ${keyId}, serial number ${keySn}, ${model}`);
      }
      break;
    case 'press':
      await hardware.press(...(args as [number, number, number]));
      break;
    case 'plug':
    case 'unplug':
      await hardware[order](args[0] as number);
      break;
    case 'fail':
    case 'hang':
    case 'refuse':
    case 'silence':
      await hardware.trouble(order, args[0]);
      break;
    default:
      console.log(USAGE);
      process.exitCode = order ? 1 : 0;
  }
} catch (error) {
  console.error((error as Error).message);
  process.exitCode = 1;
}
