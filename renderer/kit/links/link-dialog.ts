import { defineAsyncComponent } from 'vue';
import { isAggregation } from './link-scene';

const LinkDialog = defineAsyncComponent(() => import('./LinkDialog.vue'));
const AggregationLinkDialog = defineAsyncComponent(() => import('./aggregation/AggregationLinkDialog.vue'));

/** The dialog that chooses links in this activity. */
export const linkDialog = () => (isAggregation() ? AggregationLinkDialog : LinkDialog);
