import { createId } from '../../../lib/id';
import { copy } from '../../document/records';
import { useDesigner } from '../../engine/designer';

/** Makes items for the selected widget, as those that its kind begins with. */
export function useNewItem<Item>(): () => Item {
  const designer = useDesigner();
  return () => {
    const [first] = designer.definitionOf(designer.selected[0])!.defaults.data;
    return { ...copy(first), id: createId('C') } as unknown as Item;
  };
}
