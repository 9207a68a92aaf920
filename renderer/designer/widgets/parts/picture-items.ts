import { defineComponent, h } from 'vue';
import { useDesigner } from '../../engine/designer';
import PictureItems from './PictureItems.vue';

/** Edits pictures that are as wide as the page, and their captions where the widget shows them. */
export const pictureItems = (addText: string) =>
  defineComponent({
    setup() {
      const designer = useDesigner();
      return () =>
        h(PictureItems as object, {
          addText,
          width: designer.size.width,
          captioned: designer.selected[0]?.params.showContent === 1,
        });
    },
  });
