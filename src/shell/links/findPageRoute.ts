import type { QueuedRoute } from '@/core/navigation/queuedRoute';

import { areIDsSafeInRequestPaths } from '../safeIDs';
import { getFirstValues, parseQuery } from './parseQuery';
import { getRouteCreators } from './sites';

/** Returns the route to the app's screen for a page of our websites. Returns undefined for other URLs. */
export function findPageRoute(url = ''): QueuedRoute | undefined {
  const trimmedURL = url.trim();
  try {
    const parsedURL = new URL(trimmedURL);
    const allQueryValues = parseQuery(parsedURL.href);
    const routeCreators = getRouteCreators(parsedURL);
    if (!routeCreators) return;
    // An unsafe id could change the path of a request, so that the app calls another endpoint.
    if (!areIDsSafeInRequestPaths(allQueryValues)) return;
    const segments = parsedURL.pathname.split('/').filter(Boolean).map(decodeURIComponent);
    const longestMatchingPath = getPathsLongestFirst(segments).find((path) => Object.hasOwn(routeCreators, path));
    // The entry "*" matches all other pages.
    const createRoute = routeCreators[longestMatchingPath ?? '*'];
    return createRoute?.({ url: trimmedURL, segments, allQueryValues, query: getFirstValues(allQueryValues) });
  } catch {
    // The URL or its percent-encoding is invalid.
    return;
  }
}

/** Returns `['a/b/c', 'a/b', 'a']` for the segments a, b and c. Returns `['']` for the home page. */
function getPathsLongestFirst(segments: string[]): string[] {
  if (!segments.length) return [''];
  return segments.map((_, index) => segments.slice(0, segments.length - index).join('/'));
}
