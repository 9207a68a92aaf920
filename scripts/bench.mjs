// `npm run bench`: prints how fast things are on this machine. Close other programs first.
import path from 'node:path';
import { build, buildFolder, installPackages, must, root } from './setup.mjs';

await installPackages();
await build();
await must(process.execPath, [path.join(root, 'node_modules/jiti/lib/jiti-cli.mjs'), 'test/bench/start.ts']);
const vite = path.join(root, 'node_modules/vite/bin/vite.js');
await must(process.execPath, [vite, 'build', '--ssr', 'test/bench/keypads.ts', '--outDir', path.join(buildFolder, 'bench')], {
  quiet: true,
});
await must(process.execPath, [path.join(buildFolder, 'bench/keypads.js')]);
