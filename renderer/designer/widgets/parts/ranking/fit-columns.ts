import type { DesignWidget } from '../../../document/records';
import { useFitting } from '../fitting';

/**
 * Keeps the columns of a ranking in line with what the round has: when the ranking is first drawn, and when a style template brings
 * another list. `data` is undefined until it is loaded, and `fit` makes the list anew from it.
 */
export function useFittingColumns<Column extends object, Data>(
  widget: () => DesignWidget & { style: { tableColumnList: Column[] } },
  data: () => Data | undefined,
  fit: (stored: Column[], data: Data) => Column[],
): void {
  const list = () => {
    const loaded = data();
    return loaded && { stored: widget().style.tableColumnList, loaded };
  };
  useFitting(widget, list, ({ style }, { stored, loaded }, isBack) => {
    const fitted = fit(stored, loaded);
    // A step back brings a list that did fit, and that the user may have changed since: a width of 0 is left alone.
    if (isBack && fitted.length === stored.length) return;
    if (JSON.stringify(fitted) !== JSON.stringify(stored)) style.tableColumnList = fitted;
  });
}
