/** The address in an embed code such as `<iframe src="…">`, if it is a web address. */
export function embedAddress(code = ''): string | undefined {
  const [, address = ''] = /src=["']?([^"']*)/i.exec(code) ?? [];
  if (address.startsWith('//')) return `https:${address}`;
  return /^https?:\/\//i.test(address) ? address : undefined;
}
