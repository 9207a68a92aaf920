/** What counts as a picture everywhere in the application. */
export const PICTURE_FORMATS: readonly string[] = ['png', 'jpg', 'jpeg', 'gif', 'webp'];

const MEGABYTE = 1024 * 1024;

/** The ending of a name or an address, in lower case. */
export const formatOf = (name: string) => name.slice(name.lastIndexOf('.') + 1).toLowerCase();

/** What a field tells before a picture is chosen. `size` looks best, such as "300px*300px"; `limit` counts megabytes. */
export const pictureHint = (size: string | undefined, limit: number) =>
  `${size ? `建议尺寸：${size}，` : ''}图片格式为${PICTURE_FORMATS.join()}，文件大小不超过${limit}M。`;

/** Why a picture of the library can't be taken. `limit` counts megabytes. */
export function refuseChoice({ url, size }: { url: string; size: number }, limit = Infinity): string | undefined {
  if (size > limit * MEGABYTE) return `最大支持${limit}M！`;
  if (!PICTURE_FORMATS.includes(formatOf(url))) return `${formatOf(url)}格式的图片不支持`;
}

/** Why files can't be uploaded. One that is too large or no picture holds all of them back. */
export function refuseUpload(files: { name: string; size: number }[], limit = 3): string | undefined {
  if (files.length > 10) return '单次最多支持上传10张';
  if (files.some(({ size }) => size >= limit * MEGABYTE)) return `上传图片大小不能超过${limit}M！`;
  const other = files.find(({ name }) => !PICTURE_FORMATS.includes(formatOf(name)));
  if (other) return `${formatOf(other.name)}格式的图片不支持上传`;
}
