import { settings } from '@/core/config';

import { areIDsSafeInRequestPaths } from '../safeIDs';
import { parseQuery } from './parseQuery';
import { publicPages } from './publicPages';
import type { RouteCreators } from './RouteCreators';
import { returnPages } from './returnPages';

const getOrigin = (url: string) => new URL(url).origin;

const publicOrigins = [settings.directoryURL, settings.publicSiteURL].map(getOrigin);
const publicOriginsWithWWW = publicOrigins.map((origin) => origin.replace('://', '://www.'));
const returnOrigins = [settings.productionURL, settings.stagingURL].map(getOrigin);

/** The websites whose pages open as screens of the app. */
const routeCreatorsByOrigin = new Map<string, RouteCreators>([
  ...[...publicOrigins, ...publicOriginsWithWWW].map((origin) => [origin, publicPages] as const),
  ...returnOrigins.map((origin) => [origin, returnPages] as const),
]);

/** Short links redirect to one of our websites. */
const shortLinkOrigins = [settings.shortLinkURL, settings.dynamicLinkURL].map(getOrigin);

export const getRouteCreators = (url: URL) => routeCreatorsByOrigin.get(url.origin);

/** Whether the app can follow a link from outside the app. */
export function isSupportedURL(url: string): boolean {
  try {
    const { origin } = new URL(url);
    const isKnownOrigin = routeCreatorsByOrigin.has(origin) || shortLinkOrigins.includes(origin);
    // An unsafe id could change the path of a request, so that the app calls another endpoint.
    return isKnownOrigin && areIDsSafeInRequestPaths(parseQuery(url));
  } catch {
    return false;
  }
}
