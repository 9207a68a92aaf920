import type { Endpoints } from '../lists';

/** The audience doesn't sign in here: there are neither form fields nor people. */
const nobody = () => ({ list: [] });

export const audience: Endpoints = {
  'GET /zq/fans/form': nobody,
  'GET /zq/fans/getList': nobody,
  'GET /fans/getColumnList': nobody,
};
