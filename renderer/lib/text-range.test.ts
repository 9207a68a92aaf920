import { expect, it } from 'vitest';
import { applyTextChange, removeTextRange } from './text-range';

it.each([
  [applyTextChange('abc', 'XY', 1, 2), { value: 'aXYc', start: 3, end: 3 }],
  [applyTextChange('abc', 'X'), { value: 'abcX', start: 4, end: 4 }],
  [applyTextChange(undefined, undefined, 5, 9), { value: '', start: 0, end: 0 }],
  [removeTextRange('abcdef', 1, 3), { value: 'adef', removed: 'bc', start: 1, end: 1 }],
  [removeTextRange('abcdef', 3, 1), { value: 'adef', removed: 'bc', start: 1, end: 1 }],
  [removeTextRange('abc', 2, 2), { value: 'abc', removed: '', start: 2, end: 2 }],
])('%j', (result, expected) => expect(result).toEqual(expected));
