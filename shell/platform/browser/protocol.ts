// The browser's debugging protocol, as the installed Playwright writes it down. Only types: nothing of it is in the built shell.
export type { Protocol } from '../../../node_modules/playwright-core/types/protocol';
