import { expect, it } from 'vitest';
import { refuseChoice, refuseUpload, type FileRules } from './upload-rules';

const MB = 1024 * 1024;
const file = (name: string, size = 1) => ({ name, size });

it.each<[string, number, FileRules, string | undefined]>([
  ['upload/a.PNG', 5 * MB, { type: 'image', fileSize: 5 }, undefined],
  ['upload/a.png', 5 * MB + 1, { type: 'image', fileSize: 5 }, '最大支持5M！'],
  ['upload/a.png', 500 * MB, { type: 'image' }, undefined],
  ['upload/a.png', 51_201, { type: 'image', fileSize: 0.05 }, '最大支持50kb！'],
  ['upload/a.bmp', 1, { type: 'image' }, 'bmp格式的图片不支持'],
  ['upload/a.jpg', 1, { type: 'image', fileFormat: ['png'] }, 'jpg格式的图片不支持'],
  ['upload/a.mp3', 1, { type: 'audio' }, undefined],
])('chooses %s of %i bytes', (url, size, rules, refusal) => {
  expect(refuseChoice({ url, size }, rules)).toBe(refusal);
});

it.each<[{ name: string; size: number }[], FileRules, string | undefined]>([
  [[file('a.jpg', 3 * MB - 1)], { type: 'image' }, undefined],
  [[file('a.jpg', 3 * MB)], { type: 'image' }, '上传图片大小不能超过3M！'],
  [[file('a.jpg', 51_199)], { type: 'image', fileSize: 0.05 }, undefined],
  [[file('a.jpg', 51_200)], { type: 'image', fileSize: 0.05 }, '上传图片大小不能超过50Kb！'],
  [[file('a.png'), file('b.bmp')], { type: 'image' }, 'bmp格式的图片不支持上传'],
  [[file('README')], { type: 'file' }, 'readme格式的文件不支持上传'],
  [[file('字体.TTF')], { type: 'font' }, undefined],
  [Array.from({ length: 11 }, () => file('a.png')), { type: 'image' }, '单次最多支持上传10张'],
])('uploads %j', (files, rules, refusal) => {
  expect(refuseUpload(files, rules)).toBe(refusal);
});
