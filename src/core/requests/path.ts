type Part = string | number;
type MaybeEmpty = { allowEmpty: Part };

/** Lets a part of a path be empty, for the few addresses that mean something without it. */
export const allowEmpty = (part: Part | null | undefined): MaybeEmpty => ({ allowEmpty: part ?? '' });

/**
 * An address path with every value encoded: path`/token/${token}/update`.
 * A value that is empty or would lead to another address ("." and "..") throws.
 */
export function path(texts: TemplateStringsArray, ...parts: (Part | MaybeEmpty)[]): string {
  return texts.reduce((whole, text, index) => whole + encodePart(parts[index - 1]) + text);
}

function encodePart(part: Part | MaybeEmpty | undefined): string {
  const mayBeEmpty = typeof part === 'object' && part !== null;
  const text = String((mayBeEmpty ? part.allowEmpty : part) ?? '');
  if (text === '.' || text === '..' || (text === '' && !mayBeEmpty)) {
    throw new Error(`"${text}" cannot be a part of an address.`);
  }
  return encodeURIComponent(text);
}

type Value = string | number | boolean | null | undefined;
export type QueryValues = Record<string, Value | readonly Value[]>;

/** "?a=1&b=2", or nothing when no value is given. A list repeats its key. */
export function query(values: QueryValues): string {
  const entries = Object.entries(values).flatMap(([key, value]) =>
    [value].flat().map((single) => [key, single] as [string, Value]),
  );
  const pairs = entries
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(value as string)}`);
  return pairs.length ? `?${pairs.join('&')}` : '';
}

/**
 * All that is set (not empty, 0 or false), with an "&" after each: "?a=1&b=2&", or "&a=1&b=2&" to go on with a query. Of
 * a list only texts count.
 */
export function convertToParams(values?: Record<string, unknown> | null, isAppending = false): string {
  if (!values) return '';
  const given = Object.entries(values).map(([key, value]) => [
    key,
    Array.isArray(value) ? value.filter((single) => single?.length).map(String) : value || undefined,
  ]);
  const pairs = query(Object.fromEntries(given)).slice(1);
  return (isAppending ? '&' : '?') + (pairs && `${pairs}&`);
}

/** The address with more values in its query, whether or not it has one already. */
export function withQuery(address: string, values: QueryValues): string {
  const [, base = '', fragment = ''] = /^([^#]*)(.*)$/s.exec(address) ?? [];
  const added = query(values);
  return base + (base.includes('?') ? added.replace('?', '&') : added) + fragment;
}
