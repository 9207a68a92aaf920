import { describe, expect, it } from 'vitest';
import { addTab, removeAllTabs, removeOtherTabs, removeTab, removeTabsLeft, removeTabsRight, type Tab } from './tabs';

const tab = (key: string, closable = true): Tab => ({
  key,
  title: key,
  closable,
  path: `/${key}`,
  fullPath: `/${key}?q`,
  components: [],
  meta: {},
});
const tabs = [tab('a', false), tab('b'), tab('c'), tab('d')];
const keys = (list?: Tab[]) => list?.map(({ key }) => key).join('');

describe('closing tabs', () => {
  it.each([
    ['the active one goes to its left neighbour', removeTab(tabs, 'c', 'c'), 'abd', { path: '/b?q' }],
    ['the active first one goes home', removeTab([tab('a'), tab('b')], 'a', 'a'), 'b', { home: true }],
    ['another one stays', removeTab(tabs, '/b?q', 'c'), 'acd', {}],
    ['an unclosable one is refused', removeTab(tabs, 'a', 'a'), undefined, undefined],
    ['left of d, seen from b', removeTabsLeft(tabs, 'd', 'b'), 'ad', { path: '/d?q' }],
    ['left of b stands only an unclosable one', removeTabsLeft(tabs, 'b', 'b'), undefined, undefined],
    ['left of an unknown one', removeTabsLeft(tabs, 'x', 'b'), undefined, undefined],
    ['right of b, seen from d', removeTabsRight(tabs, 'b', 'd'), 'ab', { path: '/b?q' }],
    ['right of the home screen', removeTabsRight(tabs, 'home', 'd'), 'a', { home: true }],
    ['right of the last one', removeTabsRight(tabs, 'd', 'd'), undefined, undefined],
    ['all but c, seen from b', removeOtherTabs(tabs, 'c', 'b'), 'ac', { path: '/c?q' }],
    ['all but c, seen from c', removeOtherTabs(tabs, 'c', 'c'), 'ac', {}],
    ['all, seen from an unclosable one', removeAllTabs(tabs, 'a'), 'a', {}],
    ['all, seen from d', removeAllTabs(tabs, 'd'), 'a', { home: true }],
  ])('%s', (_, removal, kept, hint) => {
    expect(keys(removal?.tabs)).toBe(kept);
    expect(removal?.hint).toEqual(hint);
  });
});

it('opens a tab in its old place when only its address is new', () => {
  const moved = { ...tab('b'), fullPath: '/b?other' };
  expect(addTab(tabs, moved)[1]).toBe(moved);
  expect(addTab(tabs, tab('b'))).toBe(tabs);
  expect(keys(addTab(tabs, tab('e')))).toBe('abcde');
});
