import type { VNode } from 'vue';

/** In a list of text fields, `@vue:mounted="focusEmpty"` lets the user write in a new one at once. */
export function focusEmpty({ el }: VNode): void {
  const input: HTMLInputElement = el!.querySelector('input');
  if (!input.value) input.focus();
}
