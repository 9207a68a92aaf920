import { copyFileSync, mkdirSync, statSync } from 'node:fs';
import path from 'node:path';

/** The designers' built-in fonts, by the names under which designs and live pages ask for them, and the packages that bring them. */
const FONTS = {
  '站酷快乐体.ttf': 'zcool-kuaile',
  '站酷庆科黄油体.ttf': 'zcool-qingke-huangyou',
  '站酷小薇LOGO体.otf': 'zcool-xiaowei',
};

/** Puts the fonts among the other built-in files, each with its licence. Browsers tell a font's form by its content, not by its name. */
export function copyFonts(root) {
  const folder = path.join(root, 'assets/saas/design/font-family');
  mkdirSync(folder, { recursive: true });
  for (const [name, font] of Object.entries(FONTS)) {
    const source = path.join(root, 'node_modules/@fontsource', font);
    const file = path.join(source, `files/${font}-chinese-simplified-400-normal.woff2`);
    const target = path.join(folder, name);
    if (statSync(target, { throwIfNoEntry: false })?.size === statSync(file).size) continue;
    copyFileSync(path.join(source, 'LICENSE'), `${target}.license.txt`);
    copyFileSync(file, target);
  }
}
