import { currentAcid, paramsToFormData } from '../lib/query';
import { requestData, ServiceError } from './client';

/** One request that the scoring service understands: where it goes, what callers send and what they get. */
interface Endpoint<Fields, Answer> {
  method: 'GET' | 'POST';
  path: string;
  body: 'query' | 'json' | 'form';
  /** Takes what callers want out of the answer's `data`. */
  unwrap: (data: unknown) => Answer;
  /** The error's text when the service gives none. */
  failure: string;
  readonly fields?: Fields;
}

type Call<Fields, Answer> = [Fields] extends [void]
  ? () => Promise<Answer>
  : Partial<Fields> extends Fields
    ? (fields?: Fields) => Promise<Answer>
    : (fields: Fields) => Promise<Answer>;

type Api<Table> = {
  [Name in keyof Table]: Table[Name] extends Endpoint<infer Fields, infer Answer> ? Call<Fields, Answer> : never;
};

/**
 * Makes a function of each row. It resolves with the answer's data, or throws a `ServiceError` whose message can be shown as it is.
 * `common` names the fields that every request of the table carries; they win over the caller's.
 */
export function defineApi<Table extends Record<string, Endpoint<unknown, unknown>>>(
  table: Table,
  common: (fields: Record<string, unknown>) => object = () => ({}),
): Api<Table> {
  const calls = Object.entries(table).map(([name, endpoint]) => [
    name,
    (fields: Record<string, unknown> = {}) => call(endpoint, { ...fields, ...common(fields) }),
  ]);
  return Object.fromEntries(calls);
}

/** For tables whose requests are about the activity that this window works on. */
export const ofThisActivity = () => ({ acid: currentAcid() });

type Options<Answer> = { unwrap?: (data: unknown) => Answer; failure?: string };

const endpoint =
  (method: 'GET' | 'POST', body: 'query' | 'json' | 'form') =>
  <Fields = void, Answer = void>(path: string, options: Options<Answer> = {}): Endpoint<Fields, Answer> => ({
    method,
    path,
    body,
    unwrap: (data) => data as Answer,
    failure: '请求失败',
    ...options,
  });

export const get = endpoint('GET', 'query');
export const post = endpoint('POST', 'json');
/** For files: each field becomes a part of a form. */
export const postForm = endpoint('POST', 'form');

async function call({ method, path, body, unwrap, failure }: Endpoint<unknown, unknown>, fields: Record<string, unknown>) {
  const { code, data, message, msg } = await requestData({
    url: path,
    method,
    ...(body === 'query' ? { params: fields } : { data: body === 'form' ? paramsToFormData(fields) : fields }),
  });
  if (code !== 0) throw new ServiceError(message || msg || failure, Number.isFinite(code) ? code : undefined);
  return unwrap(data);
}
