import type { QueuedRoute } from '@/core/navigation/queuedRoute';

import { hasSafeIDs } from '../safeIDs';
import { getFirstValues, parseQuery } from './parseQuery';
import { getSitePages } from './sites';

/** Returns the route to the screen that shows a page of our websites. Returns nothing for all other URLs. */
export function findPageRoute(url = ''): QueuedRoute | undefined {
  const trimmedURL = url.trim();
  try {
    const parsedURL = new URL(trimmedURL);
    const allQueryValues = parseQuery(parsedURL.href);
    const pages = getSitePages(parsedURL);
    if (!pages || !hasSafeIDs(allQueryValues)) return;
    const segments = parsedURL.pathname.split('/').filter(Boolean).map(decodeURIComponent);
    // The keys are sorted from the longest to the shortest, so the first match is the longest.
    const pageKey = getPossiblePageKeys(segments).find((key) => Object.hasOwn(pages, key)) ?? '*';
    const createRoute = pages[pageKey];
    return createRoute?.({ url: trimmedURL, segments, allQueryValues, query: getFirstValues(allQueryValues) });
  } catch {
    // The URL or its percent-encoding is invalid.
    return;
  }
}

/** Returns `['a/b/c', 'a/b', 'a']` for the segments a, b and c. Returns `['']` for the home page. */
function getPossiblePageKeys(segments: string[]): string[] {
  if (!segments.length) return [''];
  return segments.map((_, index) => segments.slice(0, segments.length - index).join('/'));
}
