import { expect, it, vi } from 'vitest';
import { createFooterHideRegistry } from './footer-visibility';

it('hides the footer as long as any page wants its room', () => {
  const change = vi.fn();
  const { setHidden, remove, hasHiddenPage } = createFooterHideRegistry(change);
  const [rounds, rules] = [{}, {}];
  setHidden(rounds, true);
  setHidden(rounds, true);
  setHidden(rules, true);
  remove(rounds);
  expect(hasHiddenPage()).toBe(true);
  setHidden(rules, false);
  remove(rules);
  expect(hasHiddenPage()).toBe(false);
  expect(change.mock.calls).toEqual([[true], [false]]);
});
