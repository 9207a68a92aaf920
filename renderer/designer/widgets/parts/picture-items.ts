import { defineComponent, h } from 'vue';
import type { DesignWidget } from '../../document/records';
import { useDesigner } from '../../engine/designer';
import PictureItems from './PictureItems.vue';

/** Edits pictures, and their captions where the widget shows them. They are as wide as the page, unless `widthOf` says otherwise. */
export const pictureItems = (addText: string, widthOf?: (widget: DesignWidget) => number) =>
  defineComponent({
    setup() {
      const designer = useDesigner();
      return () => {
        const [widget] = designer.selected;
        return h(PictureItems as object, {
          addText,
          width: widthOf?.(widget) ?? designer.size.width,
          captioned: widget?.params.showContent === 1,
        });
      };
    },
  });
