import { watch } from 'vue';
import { useDesigner } from '../../engine/designer';
import type { BothLooks } from '../define';

/**
 * Brings what both looks of a scoring widget keep of the activity's data in line with it, as soon as `data` is loaded. `isBack` says that a
 * step back has brought the record: it was in line before, and what the user has changed since holds.
 */
export function useFittingLooks<Widget extends { look: object }, Data>(
  widget: () => BothLooks<Widget>,
  data: () => Data | undefined,
  fit: (look: Widget['look'], data: Data, isBack: boolean) => void,
): void {
  const designer = useDesigner();
  watch(
    [widget, data] as const,
    ([record, loaded], [before]) => {
      if (!loaded) return;
      const isBack = before !== undefined && before !== record;
      designer.complete(record, () => [record.style.phone, record.style.pad].forEach((look) => fit(look, loaded, isBack)));
    },
    { immediate: true },
  );
}
