import { expect, it } from 'vitest';
import { recommendedPalettes } from './recommended-palettes';

it('offers 1,321 palettes, each once and of the length that its group promises', () => {
  const groups = recommendedPalettes();
  const palettes = groups.flatMap(({ num, color }) => color.map((colours) => ({ num, colours })));
  expect(new Set(palettes.map(({ colours }) => colours.join())).size).toBe(1321);
  expect(palettes.filter(({ num, colours }) => colours.length !== num || !colours.every((c) => /^[\da-f]{6}$/i.test(c)))).toEqual(
    [],
  );
  expect(groups[0].color.flat()).toContain('40407a');
});
