import { defineApi, get, ofThisActivity, post } from './define';
import { decodeDesign, type StoredDesign } from './design-document';
import { toCountedPage, type Id, type ListPage } from './lists';

/** A design that others are made from. */
export interface SkinTemplate extends StoredDesign {
  symbol: string;
  /** The page types it fits. */
  hook: string;
  /** Categories, with commas. */
  type_id: string;
  relation_id: Id;
}

interface SkinQuery {
  hook?: string;
  page_type?: 1 | 2;
  type_id?: Id;
  page?: number;
  limit?: number;
  superdiy?: 0 | 1;
}

const api = defineApi(
  {
    getSkinList: get<SkinQuery, ListPage<SkinTemplate>>('/skin/getList', { unwrap: toCountedPage }),
    getSkinDetail: get<{ id?: Id; symbol?: string }, ReturnType<typeof decodeSkin>>('/skin/detail', { unwrap: decodeSkin }),
    postSkinAdd: post<object, unknown>('/skin/add'),
    postSkinEdit: post<object, unknown>('/skin/edit'),
  },
  ofThisActivity,
);

export const skinApi = {
  ...api,
  getTree: async () => [],
  getTypeList: async () => [],
  getRelationList: () => Promise.reject(new Error('本地版暂不支持关联模板列表')),
  getRelationSymbol: () => Promise.reject(new Error('本地版暂不支持跨端模板关联')),
};

function decodeSkin(stored: unknown) {
  return { ...(stored as SkinTemplate), ...decodeDesign(stored as SkinTemplate) };
}
