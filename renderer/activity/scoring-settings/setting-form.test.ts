import { expect, it } from 'vitest';
import type { ScoreSetting } from '../../api';
import { createSettingForm } from './setting-form';

it('begins without keypads while judges choose the player themselves', () => {
  const setting = { score_mode: 2, on_keypad_score: 1 } as ScoreSetting;
  expect(createSettingForm(setting, [])).toMatchObject({ score_mode: 2, on_keypad_score: 0 });
});
