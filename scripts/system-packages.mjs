// The journeys drive a real browser, partly in real windows. Where the system's packages can be had, this gets them.
import { run } from './setup.mjs';

/** Program → Debian package that brings it. */
const PROGRAMS = {
  chromium: 'chromium',
  Xvfb: 'xvfb',
  openbox: 'openbox',
  xdotool: 'xdotool',
  wmctrl: 'wmctrl',
  ip: 'iproute2',
  import: 'imagemagick',
};
const FONT = 'fonts-wqy-microhei';

export async function installSystemPackages() {
  if (process.platform !== 'linux') return;
  const missing = [];
  for (const [program, name] of Object.entries(PROGRAMS)) if (!(await has(program))) missing.push(name);
  if (!(await run('fc-list', [':lang=zh'], { quiet: true }).catch(() => ({ output: '' }))).output) missing.push(FONT);
  if (!missing.length) return;
  if (process.getuid() !== 0 || !(await has('apt-get'))) {
    console.log(`Please install: ${missing.join(' ')}`);
    return;
  }
  console.log(`Installing ${missing.join(' ')} …`);
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  for (const args of [['update'], ['install', '-y', '--no-install-recommends', ...missing]]) {
    const { code, output } = await run('apt-get', args, { quiet: true, env });
    if (code !== 0) console.log(output);
  }
}

const has = async (program) => (await run('sh', ['-c', `command -v ${program}`], { quiet: true })).code === 0;
