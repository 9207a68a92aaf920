/** The page that a site's code shows in a frame, if it is one of the web. */
export function embedAddress(code = ''): string | undefined {
  const [, address = ''] = /src=["']?([^"']*)/i.exec(code) ?? [];
  if (address.startsWith('//')) return `https:${address}`;
  return /^https?:\/\//i.test(address) ? address : undefined;
}
