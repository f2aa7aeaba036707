/** Every value that a link gives to each key of its query. */
export type LinkQuery = Record<string, string[]>;

/** Throws when something isn't valid percent-encoding. A second "?" separates like "&": some pages append one. */
export function readQuery(address: string): LinkQuery {
  const [, ...pairs] = address.replace(/#.*/s, '').split(/[?&]/);
  const query = new Map<string, string[]>();
  for (const pair of pairs.filter(Boolean)) {
    const [name = '', ...value] = pair.split('=').map(decode);
    query.set(name, [...(query.get(name) ?? []), value.join('=')]);
  }
  return Object.fromEntries(query);
}

/** For whoever needs one value: the first. */
export const firstValues = (query: LinkQuery): Record<string, string> =>
  Object.fromEntries(Object.entries(query).map(([name, [first = '']]) => [name, first]));

const decode = (text: string) => decodeURIComponent(text.replace(/\+/g, ' '));
