import { escapeRegExp } from './text';

/**
 * Returns the value of a parameter in a URL's query. If the parameter exists more than once, the first value counts.
 * Returns '' if the parameter has no value, and `null` if it doesn't exist or can't be decoded.
 */
export function getParameterByName(name: string, url?: string | null): string | null {
  // After the name, "=" and a value can follow. The parameter ends at the next "&" or "#", or at the end of the URL.
  const parameterPattern = new RegExp(`[?&]${escapeRegExp(name)}(?:=([^&#]*))?(?=[&#]|$)`);
  const match = parameterPattern.exec(url ?? '');
  if (!match) return null;
  const [, encodedValue = ''] = match;
  try {
    return decodeURIComponent(encodedValue.replaceAll('+', ' '));
  } catch {
    return null;
  }
}
