/** One parameter of the page's address, empty text when it has none. The address's own query counts before the one after "#". */
export function getQueryValueByKey(name: string): string {
  const query = (location.search || location.hash).split('?')[1];
  return new URLSearchParams(query).getAll(name).at(-1) ?? '';
}

/** The activity that this window works on. Asked anew each time: a reused window goes on to another one without a reload. */
export const currentAcid = () => getQueryValueByKey('acid');

export const withoutEmpty = (fields: object): Record<string, unknown> =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== '' && value !== null && value !== undefined));

type ArrayFormat = 'indices' | 'brackets' | 'repeat' | 'comma';

/** Writes fields as the query of an address, as they are: nothing is encoded. Fields without a value are left out. */
export function queryParams(fields: object = {}, isPrefix = true, format: ArrayFormat = 'brackets'): string {
  const pairs = Object.entries(withoutEmpty(fields)).flatMap(([name, value]) =>
    Array.isArray(value) ? listPairs(name, value, format) : `${name}=${value}`,
  );
  return pairs.length ? (isPrefix ? '?' : '') + pairs.join('&') : '';
}

function listPairs(name: string, values: unknown[], format: ArrayFormat): string[] {
  if (format === 'comma') return [`${name}=${values.join(',')}`];
  return values.map((value, index) => `${name}${{ indices: `[${index}]`, repeat: '', brackets: '[]' }[format] ?? '[]'}=${value}`);
}

export function paramsToFormData(fields: object): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    if (value !== undefined) form.append(name, value);
  }
  return form;
}
