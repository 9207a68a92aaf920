import { MODE } from '../../api/design-document';
import type { PanelContext } from '../panel/panel';

// Conditions of settings, by the editor's mode.

export const within =
  (...modes: number[]) =>
  (_: object, { mode }: PanelContext) =>
    modes.includes(mode);

/** Pages have a title, a background and sharing or music of their own. */
export const isOwn = within(MODE.pages, MODE.slides, MODE.game);
export const isModular = within(MODE.moduleFree);
export const isShared = within(MODE.module, MODE.free);
