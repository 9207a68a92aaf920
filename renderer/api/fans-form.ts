import { defineApi, get, ofThisActivity } from './define';
import { toRows } from './lists';

/** A field of a form that visitors fill in online, or something else that is known about them. */
export type FormColumn = {
  column: string;
  name: string;
  type?: number;
};

/** The forms that belong to this activity. A scoring service need not know any. */
export const { getFormList, getSupremeForm, getSignList } = defineApi(
  {
    /** What people are asked when they sign up. */
    getFormList: get<void, FormColumn[]>('/zq/fans/form', { unwrap: toRows }),
    /** What the data of a part of the platform consists of. */
    getSupremeForm: get<{ addons_symbol: string }, FormColumn[]>('/zq/supremeForm/getSupremeForm', { unwrap: toRows }),
    /** What is known of people who have signed in on site. */
    getSignList: get<void, FormColumn[]>('/zq/signSetting/getSetting', {
      unwrap: (data) => (data as { forms?: FormColumn[] } | null)?.forms ?? [],
    }),
  },
  ofThisActivity,
);

const NICKNAME = { name: '昵称', column: '[nickname]' };

/** What texts can show of the sign-up form: they name a field as "[column]". */
export const getFansForm = async (): Promise<FormColumn[]> => [
  NICKNAME,
  ...(await getFormList()).map((field) => ({ ...field, column: `[${field.column}]` })),
];
