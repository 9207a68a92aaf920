import { expect, it } from 'vitest';
import { readBorder, writeBorder } from './border-image';

it('writes what it has read, with unknown fields, and nothing without a picture', () => {
  const corner = { src: 'upload/corner.png', width: 30, height: 30 };
  const stored = JSON.stringify({
    sourceUrl: 'upload/frame.png',
    lowerColor: '#fff',
    borderSlice: '25,25,25,25',
    borderWidth: '30,30,30,30',
    cornerImgs: [null, corner, null, null],
    repeatMode: 'stretch,round',
    name: '金边',
  });
  const draft = readBorder(stored);
  expect(draft.cornerImgs[0]).toEqual({ src: '', width: 40, height: 40 });
  expect(JSON.parse(writeBorder(draft))).toEqual(JSON.parse(stored));
  expect(writeBorder({ ...draft, sourceUrl: '' })).toBe('');
});

it.each([undefined, '', 'null', 'no JSON'])('takes %j for no border', (text) => {
  const draft = readBorder(text);
  expect(draft.borderSlice).toEqual([27.27, 6.25, 27.27, 6.25]);
  expect(writeBorder(draft)).toBe('');
  expect(JSON.parse(writeBorder({ ...draft, sourceUrl: 'a.png' }))).toMatchObject({
    borderSlice: '27.27,6.25,27.27,6.25',
    borderWidth: '20,20,20,20',
    cornerImgs: [null, null, null, null],
    repeatMode: 'round,round',
  });
});
