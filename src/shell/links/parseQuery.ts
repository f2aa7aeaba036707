/** All values of each query parameter, because a URL can contain a parameter several times. */
export type AllQueryValues = Record<string, string[]>;

/**
 * Parses the query of a URL. Throws an error if the percent-encoding is invalid. A second "?" counts as "&", because
 * some websites append "?name=value" to a URL with a query.
 */
export function parseQuery(url: string): AllQueryValues {
  const urlWithoutHash = url.replace(/#.*/s, '');
  const [, ...parameters] = urlWithoutHash.split(/[?&]/);
  const allQueryValues = new Map<string, string[]>();
  for (const parameter of parameters.filter(Boolean)) {
    const [name = '', ...valueParts] = parameter.split('=').map(decodeText);
    const previousValues = allQueryValues.get(name) ?? [];
    // A value can contain "=".
    allQueryValues.set(name, [...previousValues, valueParts.join('=')]);
  }
  return Object.fromEntries(allQueryValues);
}

export function getFirstValues(allQueryValues: AllQueryValues): Record<string, string> {
  const firstValues = Object.entries(allQueryValues).map(([name, [firstValue = '']]) => [name, firstValue]);
  return Object.fromEntries(firstValues);
}

const decodeText = (text: string) => decodeURIComponent(text.replace(/\+/g, ' '));
