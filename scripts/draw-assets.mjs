/**
 * Draws the pictures and icon sets that ship with the application from their sources in `drawings/`, and the icon from its SVG.
 * Run it after changing one of them: `node scripts/draw-assets.mjs` (with Chromium installed; CHROMIUM names another program).
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';
import { chromium } from '@playwright/test';
import { effectIcons } from './drawings/effect-icons.mjs';
import { people, portrait } from './drawings/portraits.mjs';
import { symbolIcons } from './drawings/symbol-icons.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));
const source = (name) => readFileSync(`${root}scripts/drawings/${name}.svg`, 'utf8');
const write = (file, content) => {
  mkdirSync(dirname(root + file), { recursive: true });
  writeFileSync(root + file, content);
};

const ofDemo = 'stand-ins/scoring-service/demo/pictures';
const pictures = [
  { file: 'assets/icon.png', width: 256, svg: readFileSync(`${root}assets/icon.svg`, 'utf8') },
  { file: 'assets/upload/default/avatar.png', width: 240, svg: source('avatar') },
  { file: 'assets/upload/default/empty_image.png', width: 480, svg: source('empty_image') },
  { file: 'assets/upload/default/cover.jpg', width: 960, svg: source('cover') },
  ...[1, 2, 3, 4].map((n) => ({ file: `assets/default/overview_icon_${n}.png`, width: 192, svg: source(`overview_icon_${n}`) })),
  { file: `${ofDemo}/cover.jpg`, width: 960, svg: source('singers-cover') },
  ...Object.entries(people).map(([name, person]) => ({ file: `${ofDemo}/${name}.png`, width: 360, svg: portrait(person) })),
];

const browser = await chromium.launch({ executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium', chromiumSandbox: false });
const page = await browser.newPage();
for (const { file, width, svg } of pictures) {
  await page.setContent(`<style>body { margin: 0 } svg { display: block; width: ${width}px }</style>${svg}`);
  const form = file.endsWith('.jpg') ? { type: 'jpeg', quality: 88 } : { omitBackground: true };
  write(file, await page.locator('svg').screenshot(form));
}
await browser.close();

// Pages take the symbols out of these scripts as data; nobody runs them.
const line = 'fill="none" stroke="currentColor" stroke-width="1.7" stroke-linecap="round" stroke-linejoin="round"';
const symbol = ([name, path]) => `<symbol id="${name}" viewBox="0 0 24 24" ${line}><path d="${path}"/></symbol>\n`;
const iconSet = (icons) => `addDesignerIcons(\`\n${Object.entries(icons).map(symbol).join('')}\`);\n`;
write('assets/saas/design/icon/iconpark_effect.js', iconSet(effectIcons));
write('assets/saas/design/icon/iconpark_addons.js', iconSet(symbolIcons));
