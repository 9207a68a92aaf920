import { inject, onBeforeUnmount, watch, type InjectionKey } from 'vue';

/** The pages that want the footer's room for themselves, each by an object of its own. */
export interface FooterHideRegistry {
  hasHiddenPage(): boolean;
  setHidden(key: object, hidden: boolean): void;
  remove(key: object): void;
}

export function createFooterHideRegistry(onChange: (hidden: boolean) => void = () => {}): FooterHideRegistry {
  const keys = new Set<object>();
  const hasHiddenPage = () => keys.size > 0;

  function setHidden(key: object, hidden: boolean) {
    const before = hasHiddenPage();
    if (hidden) keys.add(key);
    else keys.delete(key);
    if (hasHiddenPage() !== before) onChange(!before);
  }

  return { hasHiddenPage, setHidden, remove: (key) => setHidden(key, false) };
}

export const activityFooterVisibility: InjectionKey<FooterHideRegistry> = Symbol('activityFooterVisibility');

/** For a page of the back office that shows a bar of its own at times. Outside the back office nothing happens. */
export function useHiddenFooter(isHidden: () => boolean): void {
  const registry = inject(activityFooterVisibility, undefined);
  if (!registry) return;
  const key = {};
  watch(isHidden, (hidden) => registry.setHidden(key, hidden), { immediate: true });
  onBeforeUnmount(() => registry.remove(key));
}

/** Where the footer also offers the settings of the activity. */
export const isActivityInfoRoute = (path: string) => path === '/score/overview';

/** The scoring settings always have a bar of their own. */
export const shouldHideActivityFooter = (path: string, hasNestedHiddenPage: boolean) =>
  path === '/score/basic' || hasNestedHiddenPage;
