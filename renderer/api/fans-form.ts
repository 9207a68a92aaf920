import { defineApi, get, ofThisActivity } from './define';
import { toPage } from './lists';

/** A field of the sign-up form. Texts name it as "[column]". */
export interface FansField {
  name: string;
  column: string;
}

const NICKNAME = { name: '昵称', column: '[nickname]' };

/** What people are asked when they sign up for this activity, and what texts can show of it. */
export const { getFansForm } = defineApi(
  {
    getFansForm: get<void, FansField[]>('/zq/fans/form', {
      unwrap: (data) => [NICKNAME, ...toPage<FansField>(data).list.map((field) => ({ ...field, column: `[${field.column}]` }))],
    }),
  },
  ofThisActivity,
);
