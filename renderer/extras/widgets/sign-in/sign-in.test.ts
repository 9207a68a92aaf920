import { expect, it } from 'vitest';
import { deepClone } from '../../../lib/records';
import { heightOfElements, signData, signStyle } from './elements';

const widget = () => deepClone({ style: signStyle, data: signData });

it('has the height that its elements take', () => {
  const sign = widget();
  expect(heightOfElements(sign)).toBe(513.8);
  Object.assign(sign.data[0].style, { showAvatarBorder: 1, AvatarBorderWidth: 240 });
  expect(heightOfElements(sign)).toBe(554.8);
  sign.data[1].style.on_custom = 0;
  expect(heightOfElements(sign)).toBe(489);
});
