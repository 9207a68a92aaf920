import { defineComponent, h } from 'vue';
import LineList from './LineList.vue';

/** Edits lines of text, no more than so many. */
export const lineList = (most: number) => defineComponent({ setup: () => () => h(LineList as object, { most }) });
