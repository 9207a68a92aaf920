export const toHtml = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

/** What stands in the HTML, without its markup. */
export function toText(html: string): string {
  const template = document.createElement('template');
  template.innerHTML = html.replaceAll(/<br\s*\/?>/gi, '\n');
  return template.content.textContent ?? '';
}
