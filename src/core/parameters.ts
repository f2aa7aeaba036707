import { escapeRegExp } from './text';

/**
 * What an address's query gives to a name: the first value, empty when there is a name and no value, and null without
 * the name or when the value can't be decoded.
 */
export function getParameterByName(name: string, address?: string | null): string | null {
  const [found, value = ''] = new RegExp(`[?&]${escapeRegExp(name)}(?:=([^&#]*)|(?=[&#]|$))`).exec(address ?? '') ?? [];
  if (found === undefined) return null;
  try {
    return decodeURIComponent(value.replaceAll('+', ' '));
  } catch {
    return null;
  }
}
