import type { QueuedRoute } from '@/core/navigation/queueEntry';

import { hasSoundIDs } from '../ids';
import { firstValues, readQuery } from './query';
import { pagesOf } from './sites';

/** The screen for a page of one of the supported sites, if the link leads to one. */
export function findLinkEntry(link = ''): QueuedRoute | undefined {
  try {
    const address = new URL(link.trim());
    const query = readQuery(address.href);
    const pages = pagesOf(address);
    if (!pages || !hasSoundIDs(query)) return;
    const segments = address.pathname.split('/').filter(Boolean).map(decodeURIComponent);
    const name = pathsFrom(segments).find((path) => Object.hasOwn(pages, path)) ?? '*';
    return pages[name]?.({ address: link.trim(), segments, query, values: firstValues(query) });
  } catch {
    // Neither what is no address nor bad percent-encoding leads anywhere.
    return;
  }
}

/** "a/b/c", "a/b", "a"; of no segments only "". */
const pathsFrom = (segments: string[]) =>
  segments.length ? segments.map((_, index) => segments.slice(0, segments.length - index).join('/')) : [''];
