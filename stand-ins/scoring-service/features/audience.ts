import type { Endpoints } from '../lists';

/** The sign-in form, for pages that show its fields. Nobody signs in here. `type` is the kind of the field: 11 a phone number. */
const form = [
  { column: 'name', name: '姓名', type: 1 },
  { column: 'phone', name: '手机号', type: 11 },
  { column: 'company', name: '公司', type: 1 },
];

/** What every sign-in has beside the form. */
const always = [
  { column: 'avatar', name: '头像' },
  { column: 'nickname', name: '微信昵称' },
  { column: 'rank', name: '签到名次' },
  { column: 'sign_time', name: '签到时间' },
];

export const audience: Endpoints = {
  'GET /zq/fans/form': () => ({ list: form }),
  'GET /zq/supremeForm/getSupremeForm': () => form,
  'GET /zq/signSetting/getSetting': () => ({ forms: [...always, ...form] }),
  'GET /zq/fans/getList': () => ({ list: [] }),
  'GET /fans/getColumnList': () => ({ list: form }),
};
