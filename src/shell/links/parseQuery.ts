/** All values of each query parameter, because a URL can contain a parameter several times. */
export type QueryLists = Record<string, string[]>;

/**
 * Parses the query of a URL. Throws an error if the percent-encoding is invalid. A second "?" separates parameters like
 * "&", because some websites append one to the query.
 */
export function parseQuery(url: string): QueryLists {
  const urlWithoutHash = url.replace(/#.*/s, '');
  const [, ...parameters] = urlWithoutHash.split(/[?&]/);
  const queryLists = new Map<string, string[]>();
  for (const parameter of parameters.filter(Boolean)) {
    const [name = '', ...valueParts] = parameter.split('=').map(decodeText);
    const previousValues = queryLists.get(name) ?? [];
    // The value itself can contain "=".
    queryLists.set(name, [...previousValues, valueParts.join('=')]);
  }
  return Object.fromEntries(queryLists);
}

/** Returns the first value of each query parameter. */
export function getFirstValues(queryLists: QueryLists): Record<string, string> {
  const firstValues = Object.entries(queryLists).map(([name, [firstValue = '']]) => [name, firstValue]);
  return Object.fromEntries(firstValues);
}

const decodeText = (text: string) => decodeURIComponent(text.replace(/\+/g, ' '));
