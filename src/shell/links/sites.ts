import { settings } from '@/core/config';

import { hasSoundIDs } from '../ids';
import { publicPages } from './publicPages';
import { readQuery } from './query';
import { returnPages } from './returnPages';

const originOf = (address: string) => new URL(address).origin;

/** The web knows these sites with and without "www". */
const publicSites = [settings.directoryURL, settings.publicSiteURL].map(originOf);

/** The sites whose pages the app shows as screens of its own. Scheme and host have to be exactly these. */
const deepLinkConfiguration = new Map([
  ...publicSites.flatMap((site) =>
    [site, site.replace('://', '://www.')].map((origin) => [origin, publicPages] as const),
  ),
  ...[settings.productionURL, settings.stagingURL].map((address) => [originOf(address), returnPages] as const),
]);

const shorteners = [settings.shortLinkURL, settings.dynamicLinkURL].map(originOf);

export const pagesOf = (address: URL) => deepLinkConfiguration.get(address.origin);

/** Whether a link from outside may do anything here. */
export function isAcceptable(address: string): boolean {
  try {
    const { origin } = new URL(address);
    return (deepLinkConfiguration.has(origin) || shorteners.includes(origin)) && hasSoundIDs(readQuery(address));
  } catch {
    return false;
  }
}
