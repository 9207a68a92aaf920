import { defineWidget, ONE_EFFECT, type WidgetDefinition } from '../define';

type Options = Parameters<typeof defineWidget>[0];

/** The big screen's scoring widgets have their icon, their effect and their link in common. */
export const screenScoreWidget = (widget: Omit<Options, 'icon' | 'animation' | 'link'>): WidgetDefinition =>
  defineWidget({ ...widget, icon: 'ri-gamepad-line', animation: ONE_EFFECT, link: '跳转链接' });
