import { expect, it } from 'vitest';
import { refuseChoice, refuseUpload } from './picture-rules';

const MB = 1024 * 1024;

it.each([
  ['upload/a.PNG', 5 * MB, 5, undefined],
  ['upload/a.png', 5 * MB + 1, 5, '最大支持5M！'],
  ['upload/a.png', 500 * MB, undefined, undefined],
  ['upload/a.bmp', 1, 5, 'bmp格式的图片不支持'],
])('chooses %s of %i bytes', (url, size, limit, refusal) => {
  expect(refuseChoice({ url, size }, limit)).toBe(refusal);
});

it.each([
  [[{ name: 'a.jpg', size: 3 * MB - 1 }], undefined, undefined],
  [[{ name: 'a.jpg', size: 3 * MB }], undefined, '上传图片大小不能超过3M！'],
  [
    [
      { name: 'a.png', size: 1 },
      { name: 'b.bmp', size: 1 },
    ],
    1,
    'bmp格式的图片不支持上传',
  ],
  [[{ name: 'README', size: 1 }], 1, 'readme格式的图片不支持上传'],
  [Array.from({ length: 11 }, () => ({ name: 'a.png', size: 1 })), 1, '单次最多支持上传10张'],
])('uploads %j', (files, limit, refusal) => {
  expect(refuseUpload(files, limit)).toBe(refusal);
});
