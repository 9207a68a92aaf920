import { describe, expect, it } from 'vitest';
import {
  cloudKey,
  extractMediaUrls,
  localMediaPath,
  remoteImageAddress,
  replaceAddresses,
  uniqueFileName,
} from './template-media';

it('finds each picture and medium of an introduction once', () => {
  const html = `<img src="upload/a.png"><video poster='upload/b.jpg' src=upload/c.mp4></video><img data-src="no.png" SRC = "upload/a.png">`;
  expect(extractMediaUrls(html)).toEqual(['upload/a.png', 'upload/b.jpg', 'upload/c.mp4']);
});

it('replaces addresses where they stand whole, never inside a longer one', () => {
  const replacements = new Map([
    ['upload/a.png', 'X'],
    ['upload/a.png.webp', 'upload/a.png'],
    ['http://localhost:3018/upload/a.png', 'Y$&'],
  ]);
  const html =
    `<img src="upload/a.png"><img src=upload/a.png><img src='upload/a.png.webp'><a href="http://localhost:3018/upload/a.png">` +
    `<i style="background:url(upload/a.png)">my-upload/a.png, upload/a.png?v=2</i><b style="background:url(&quot;upload/a.png&quot;)">`;
  expect(replaceAddresses(html, replacements)).toBe(
    `<img src="X"><img src=X><img src='upload/a.png'><a href="Y$&">` +
      `<i style="background:url(X)">my-upload/a.png, upload/a.png?v=2</i><b style="background:url(&quot;X&quot;)">`,
  );
});

describe('an address', () => {
  it.each([
    ['upload/a.png?x=1', 'upload/a.png', undefined],
    ['/upload/a.png', 'upload/a.png', undefined],
    ['http://localhost:3018/upload/%E5%9B%BE.png', 'upload/图.png', undefined],
    ['data:image/png;base64,upload/', undefined, undefined],
    ['https://oss.example/saas/x/%E5%9B%BE.png?v=1', undefined, 'saas/x/图.png'],
    ['saas/x/a.png', undefined, 'saas/x/a.png'],
    ['https://example.com/a.png', undefined, undefined],
  ])('%s lies here as %s, in the cloud as %s', (address, local, key) => {
    expect(localMediaPath(address)).toBe(local);
    expect(cloudKey(address)).toBe(key);
  });

  it.each([
    ['https://a.example/b.png?x#y', 'https://a.example/b.png'],
    ['/saas/b.png', 'https://oss.example/saas/b.png'],
    ['upload/b.png', undefined],
  ])("of a template's picture %s is fetched from %s", (image, remote) => {
    expect(remoteImageAddress(image, 'https://oss.example/')).toBe(remote);
  });
});

it('numbers names that are taken', () => {
  const used = new Set<string>();
  expect(['a.png', 'A.PNG', 'b', 'a.png', 'b'].map((name) => uniqueFileName(name, used))).toEqual([
    ...['a.png', 'A_1.PNG', 'b', 'a_2.png', 'b_1'],
  ]);
});
