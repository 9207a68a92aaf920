import { defineApi, postForm } from './define';

const api = defineApi({
  upload: postForm<{ file: File; type: string; material?: string }, { path: string }>('/uploadfile/img', { failure: '上传失败' }),
});

/** Stores a file with the scoring service and answers the path to keep, such as "upload/…". */
export async function uploadLocalFile(file: File, options: { type?: string; material?: unknown } = {}): Promise<string> {
  const { type = file.type.split('/')[0] || 'file', material } = options;
  const { path } = await api.upload({ file, type, material: material === undefined ? undefined : String(material) });
  return path;
}
