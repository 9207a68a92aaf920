import { expect, test } from 'vitest';
import { iconsIn } from './icon-lists';

test('only icons of editors have a single form, and notes in the file are no icons', () => {
  const file = { Editor: { link: '链接' }, System: { add: '添加' }, Meta: 'x' as never };
  expect(iconsIn(file, 1).map(({ icon }) => icon)).toEqual(['ri-link', 'ri-add-line', 'ri-add-fill']);
  expect(iconsIn({ 比赛: { 'icon-medal': '奖牌' } }, 2)).toEqual([{ icon: 'icon-medal', name: '奖牌' }]);
});
