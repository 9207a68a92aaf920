import { expect, it } from 'vitest';
import type { Activity } from '../../api';
import { createScreenForm, createScreenPayload } from './screen-size';

it.each([
  [1920, 1080, 1, 1920, 1080],
  [1920, 1200, 2, 1920, 1200],
  ['3840', '1080', 2, 3840, 1080],
  [0, 'wide', 1, 1920, 1080],
  [1920.5, undefined, 1, 1920, 1080],
])('a stored size of %s × %s opens as choice %i', (width, height, choice, screen_width, screen_height) => {
  const stored = { screen_width: width, screen_height: height } as unknown as Activity;
  expect(createScreenForm(stored)).toEqual({ screen_size_type: choice, screen_width, screen_height });
});

it('saves the usual size whatever the fields hold, and no size that is not whole', () => {
  const fields = { screen_width: 3840, screen_height: null };
  expect(createScreenPayload({ screen_size_type: 1, ...fields })).toEqual({ screen_width: 1920, screen_height: 1080 });
  expect(() => createScreenPayload({ screen_size_type: 2, ...fields })).toThrow('请输入正确的大屏宽高');
});
