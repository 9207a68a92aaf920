import { watch } from 'vue';
import type { DesignWidget } from '../../document/records';
import { useDesigner } from '../../engine/designer';

/** Widgets that stand still and hold boxes to be moved are as wide as the page. */
export function useFullWidth(widget: () => DesignWidget): void {
  const designer = useDesigner();
  watch(
    [widget, () => designer.size.width] as const,
    ([record, width]) => designer.complete(record, () => (record.style.width = width)),
    { immediate: true },
  );
}
