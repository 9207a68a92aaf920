import { loadOnce } from './load-once';

/**
 * Draws a part of the page as it looks now, on a transparent ground. A browser draws HTML only as part of an SVG picture, and such a
 * picture reaches nothing outside: styles, images and fonts have to stand in its text.
 */
export async function takeSnapshot(node: HTMLElement, scale = 1): Promise<HTMLCanvasElement> {
  const { offsetWidth: width, offsetHeight: height } = node;
  const copy = (await copyElement(node)) as HTMLElement;
  // Where it stands on the page, and how that turns it, doesn't belong to its look.
  Object.assign(copy.style, { position: 'relative', inset: '0', margin: '0', transform: 'none' });
  const content = new XMLSerializer().serializeToString(copy);
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><style>${await fontsFor(content)}</style>` +
    `<foreignObject width="100%" height="100%">${content}</foreignObject></svg>`;
  return draw(await loadImage(`data:image/svg+xml,${encodeURIComponent(svg)}`), width * scale, height * scale);
}

async function copyElement(source: Element): Promise<Element> {
  const image = await imageIn(source);
  const copy = image === undefined ? (source.cloneNode() as Element) : Object.assign(new Image(), { src: image });
  copy.setAttribute('style', await styleText(getComputedStyle(source)));
  if (image !== undefined) return copy;

  copy.append(...(await copyPseudoElement(source, '::before')));
  for (const child of source.childNodes) {
    if (child instanceof Text) copy.append(child.data);
    else if (child instanceof Element && getComputedStyle(child).display !== 'none') copy.append(await copyElement(child));
  }
  copy.append(...(await copyPseudoElement(source, '::after')));
  return source instanceof SVGUseElement ? withSymbol(copy, source.href.baseVal) : copy;
}

/** Most icons are text that only the style sheets put there. */
async function copyPseudoElement(source: Element, name: '::before' | '::after'): Promise<Element[]> {
  const style = getComputedStyle(source, name);
  if (['none', 'normal'].includes(style.content) || style.display === 'none') return [];
  const copy = Object.assign(document.createElement('span'), { textContent: /^"(.*)"$/s.exec(style.content)?.[1] ?? '' });
  copy.setAttribute('style', await styleText(style));
  return [copy];
}

/** Other icons are defined once for the whole page. */
function withSymbol(use: Element, reference: string): Element {
  const group = document.createElementNS('http://www.w3.org/2000/svg', 'g');
  group.append(document.getElementById(reference.slice(1))?.cloneNode(true) ?? '', use);
  return group;
}

async function styleText(style: CSSStyleDeclaration): Promise<string> {
  const { style: copy } = document.createElement('span');
  for (const name of style) {
    let value = style.getPropertyValue(name);
    for (const [reference, address] of value.matchAll(/url\("((?!data:|#)[^"]+)"\)/g))
      value = value.replace(reference, `url("${await readImage(address)}")`);
    copy.setProperty(name, value);
  }
  // A movement would begin anew, with whatever it shows first.
  copy.animation = copy.transition = 'none';
  return copy.cssText;
}

/** The faces of all fonts that the text names. */
async function fontsFor(content: string): Promise<string> {
  const faces = [...document.styleSheets]
    .flatMap((sheet) => [...sheet.cssRules].map((rule) => ({ rule, base: sheet.href ?? document.baseURI })))
    .flatMap(({ rule, base }) => (rule instanceof CSSFontFaceRule ? { face: rule.style, base } : []))
    .filter(({ face }) => content.includes(face.getPropertyValue('font-family').replace(/["']/g, '')));
  const texts = faces.map(async ({ face, base }) => {
    const files = face.getPropertyValue('src').split(',');
    const [, address = ''] = /url\("?([^")]+)/.exec(files.find((file) => file.includes('woff2')) ?? files[0]) ?? [];
    const { href } = new URL(address, base);
    return `@font-face { font-family: ${face.getPropertyValue('font-family')}; src: url("${await loadOnce(href, () => readFile(href))}"); }`;
  });
  return (await Promise.all(texts)).join('');
}

async function readFile(address: string): Promise<string> {
  const reader = new FileReader();
  reader.readAsDataURL(await (await fetch(address)).blob());
  await new Promise((resolve) => (reader.onload = resolve));
  return reader.result as string;
}

/** What an element shows that a copy of it would not. Undefined for all that are no images. */
async function imageIn(element: Element): Promise<string | undefined> {
  if (element instanceof HTMLImageElement) return readImage(element.currentSrc);
  if (element instanceof HTMLCanvasElement) return toAddress(element, element.width, element.height);
  if (element instanceof HTMLVideoElement) return toAddress(element, element.videoWidth, element.videoHeight);
}

const readImage = (address: string) =>
  loadImage(address).then(
    (image) => toAddress(image, image.naturalWidth, image.naturalHeight),
    () => NOTHING,
  );

async function loadImage(src: string): Promise<HTMLImageElement> {
  const image = Object.assign(new Image(), { crossOrigin: 'anonymous', src });
  await image.decode();
  return image;
}

function toAddress(source: CanvasImageSource, width: number, height: number): string {
  try {
    return draw(source, width, height).toDataURL();
  } catch {
    return NOTHING; // its server lets no page read it
  }
}

const NOTHING = 'data:,';

function draw(source: CanvasImageSource, width: number, height: number): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  canvas.getContext('2d')!.drawImage(source, 0, 0, width, height);
  return canvas;
}
