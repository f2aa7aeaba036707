import type { Entry } from '@/core/navigation/queueEntry';

import { hasSoundIDs, isID } from '../ids';
import { firstValues, type LinkQuery, readQuery } from './query';
import { pagesOf } from './sites';

/** These steer the navigators or open a record without consent; only the app itself may set them. */
const reserved = ['screen', 'params', 'state', 'initial', 'bypassConsent'];

/** The screen for a page of one of the supported sites, if the link leads to one. */
export function findLinkEntry(link = ''): Entry | undefined {
  try {
    const address = new URL(link.trim());
    const query = readQuery(address.href);
    const pages = pagesOf(address);
    if (!pages || !hasSoundIDs(query)) return;
    const segments = address.pathname.split('/').filter(Boolean).map(decodeURIComponent);
    const name = pathsFrom(segments).find((path) => Object.hasOwn(pages, path)) ?? '*';
    const entry = pages[name]?.({ address: link.trim(), segments, values: firstValues(query) });
    if (!entry?.name || !segments.length) return entry;
    const params = { ...paramsOf(query), ...entry.params };
    return Object.keys(params).length ? ({ ...entry, params } as Entry) : entry;
  } catch {
    // Neither what is no address nor bad percent-encoding leads anywhere.
    return;
  }
}

/** "a/b/c", "a/b", "a"; of no segments only "". */
const pathsFrom = (segments: string[]) =>
  segments.length ? segments.map((_, index) => segments.slice(0, segments.length - index).join('/')) : [''];

const paramsOf = (query: LinkQuery) =>
  Object.fromEntries(
    Object.entries(query)
      .filter(([name]) => !reserved.includes(name))
      .map(([name, values]) => [name, values.length > 1 && !isID(name) ? values : values[0]]),
  );
