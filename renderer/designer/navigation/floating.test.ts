import { expect, it } from 'vitest';
import type { DesignWidget } from '../document/records';
import type { PhonePage } from '../phone';
import { completeFloating, floatingSetting, shownFloating, type FloatingSetting } from './floating';

const widget = (id: string, module: string, ...items: string[]) =>
  ({ id, module, data: items.map((id) => ({ id })) }) as unknown as DesignWidget;
const menus = [widget('A', 'navigation-floatMenu', '1', '2'), widget('B', 'navigation-floatMenu2')];
const others = [widget('C', 'interact-float'), widget('D', 'drag-text')];

it.each<[string, FloatingSetting, string]>([
  ['nothing said', {}, 'A12 B C D'],
  ['a kind is off', { floatMenu: { on: '0' } }, 'C D'],
  ['one of several', { floatMenu: { display_type: 1, items: { B: 0 } } }, 'A12 C D'],
  ['the only one of its kind', { floatButton: { display_type: 1, items: { C: 0 } } }, 'A12 B C D'],
  ['an entry of its own', { floatMenu: { on: 0 }, components: { B: { on: 1 } } }, 'B C D'],
  ['off by its own entry', { components: { D: { on: 0 } } }, 'A12 B C'],
  ['some of its items', { components: { A: { items: { 1: 0 } } } }, 'A2 B C D'],
  ['none of its items', { components: { A: { items: { 1: 0, 2: '0' } } } }, 'B C D'],
])('%s', (_, setting, shown) => {
  const names = shownFloating([...menus, ...others], setting).map(({ id, data }) => id + data.map((item) => item.id).join(''));
  expect(names.join(' ')).toBe(shown);
});

it.each([
  [0, 1, undefined],
  ['0', 1, undefined],
  [1, 0, 'page'],
  [2, 1, 'document'],
  [undefined, 1, 'document'],
  [2, 0, undefined],
])('a page says %s, its document %s', (own, all, expected) => {
  const setting = (on: unknown, name: string) => ({ on_suspension_navigation: on, suspension_navigation_setting: name });
  const [page, config] = [setting(own, 'page'), setting(all, 'document')] as unknown as [
    PhonePage['page'],
    PhonePage['document'],
  ];
  expect(floatingSetting(page, config)).toBe(expected);
});

it('gives a switch to all that floats today, and keeps what was chosen', () => {
  const stored = { floatMenu: { items: { B: 0 } }, components: { A: { on: 1, items: { 2: 0 } }, gone: { on: 0 } } };
  const { components, floatMenu } = completeFloating(stored, [...menus, others[0]]);
  expect(components).toEqual({
    A: { on: 1, items: { 1: 1, 2: 0 } },
    B: { on: 0, items: {} },
    C: { on: 1, items: {} },
    gone: { on: 0 },
  });
  expect(floatMenu).toEqual({ on: 1, display_type: 0, items: { A: 1, B: 0 } });
});
