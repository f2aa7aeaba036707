type PathValue = string | number;
type EmptyablePathValue = { allowEmpty: PathValue };

/** Marks a value that is allowed to be empty in `path`. Only a few endpoints accept a URL without the value. */
export const allowEmpty = (value: PathValue | null | undefined): EmptyablePathValue => ({ allowEmpty: value ?? '' });

/**
 * Builds a URL path and encodes the inserted values: path`/token/${token}/update`. Throws if a value is empty, "." or
 * "..", because the path would then lead to another endpoint.
 */
export function path(texts: TemplateStringsArray, ...values: (PathValue | EmptyablePathValue)[]): string {
  // `texts` are the parts around the values: `values[0]` comes before `otherTexts[0]`, and so on.
  const [firstText = '', ...otherTexts] = texts;
  const otherParts = otherTexts.map((text, index) => encodePathValue(values[index]) + text);
  return firstText + otherParts.join('');
}

function encodePathValue(value: PathValue | EmptyablePathValue | undefined): string {
  const canBeEmpty = typeof value === 'object' && value !== null;
  const text = String((canBeEmpty ? value.allowEmpty : value) ?? '');
  const isForbidden = text === '.' || text === '..' || (text === '' && !canBeEmpty);
  if (isForbidden) throw new Error(`"${text}" cannot be a part of an address.`);
  return encodeURIComponent(text);
}

type QueryValue = string | number | boolean | null | undefined;
export type QueryValues = Record<string, QueryValue | readonly QueryValue[]>;

/** Builds a query without the "?", such as "a=1&b=2". Skips missing values. A list becomes "id=1&id=2". */
function joinParameters(values: QueryValues): string {
  const parameters: string[] = [];
  for (const [key, valueOrList] of Object.entries(values)) {
    for (const value of [valueOrList].flat()) {
      if (value === undefined || value === null) continue;
      parameters.push(`${encodeURIComponent(key)}=${encodeURIComponent(value as string)}`);
    }
  }
  return parameters.join('&');
}

/** Builds a query string such as "?a=1&b=2". Returns '' if all values are missing. A list becomes "?id=1&id=2". */
function buildQueryString(values: QueryValues): string {
  const parameters = joinParameters(values);
  return parameters ? `?${parameters}` : '';
}

export { buildQueryString as query };

/**
 * Builds a query string that ends with "&", such as "?a=1&b=2&". With `isAppending`, the string starts with "&" and
 * continues another query. Skips empty values, 0 and false. Keeps only the non-empty strings of a list. If no values
 * are left, returns only "?" or "&".
 */
export function convertToParams(values?: Record<string, unknown> | null, isAppending = false): string {
  if (!values) return '';
  const prefix = isAppending ? '&' : '?';
  const entries = Object.entries(values).map(([key, value]) => {
    if (Array.isArray(value)) {
      const nonEmptyStrings = value.filter((listItem) => listItem?.length);
      return [key, nonEmptyStrings];
    }
    // `joinParameters` only skips missing values, so replace '', 0 and false with `undefined`.
    const valueIfFilled = value || undefined;
    return [key, valueIfFilled];
  });
  const parameters = joinParameters(Object.fromEntries(entries));
  return parameters ? `${prefix}${parameters}&` : prefix;
}

/** Adds values to the URL's query. The URL can already have a query and a fragment ("#…"). */
export function withQuery(url: string, values: QueryValues): string {
  const [, urlWithoutFragment = '', fragment = ''] = /^([^#]*)(.*)$/s.exec(url) ?? [];
  const newQuery = buildQueryString(values);
  const hasQuery = urlWithoutFragment.includes('?');
  return urlWithoutFragment + (hasQuery ? newQuery.replace('?', '&') : newQuery) + fragment;
}
