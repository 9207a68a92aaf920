import { expect, it } from 'vitest';
import { arrayFilter, checkObjectType, flatToTree, mergeChanges } from './records';

const flat = [
  { id: 2, pid: 1, sort: 2, name: '节奏' },
  { id: 1, pid: '0', sort: 2, name: '演唱', children: [] },
  { id: 3, pid: 1, sort: 1, name: '音准' },
  { id: 4, pid: 9, sort: 0, name: '无主' },
  { id: 5, pid: 0, sort: 1, name: '台风' },
];
const children = [
  { id: 3, pid: 1, sort: 1, label: '音准' },
  { id: 2, pid: 1, sort: 2, label: '节奏' },
];
const tree = [
  { id: 5, pid: 0, sort: 1, label: '台风' },
  { id: 1, pid: '0', sort: 2, label: '演唱', children },
];

it.each<[string, unknown, unknown]>([
  ['a tree', flatToTree(flat, { fieldMapping: { name: 'label' } }), tree],
  ['dates', checkObjectType(new Date()), undefined],
  ['lists', [checkObjectType([]), checkObjectType([], 'object'), checkObjectType(null)], ['array', false, 'null']],
  ['no change of a number typed again', mergeChanges<object>({ weight: 40 }, { weight: '40' }, { weight: 50 }), { weight: 50 }],
  ['no change of a field emptied again', mergeChanges<object>({ name: null, weight: '' }, { name: '', weight: null }, {}), {}],
  ['names that contain a keyword', arrayFilter('ab', [{ name: 'ABC' }, { name: 'b' }], 'name'), [{ name: 'ABC' }]],
  ['everything without a keyword', arrayFilter('', ['a', 'b']), ['a', 'b']],
])('makes %s', (_, made, expected) => expect(made).toEqual(expected));
