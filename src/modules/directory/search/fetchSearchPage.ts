import { getCurrentTime } from '@/core/clock';
import { logDoctorSearch } from '@/core/logging/logging';
import { store } from '@/core/store/store';

import { getDoctorMatches } from '../service';
import type { BookingFilters, Found } from '../types';
import { setUpDirectoryData } from './setUpDirectoryData';

/** Where the page after those that are held begins; a link's search may have begun further on. */
export const nextOffset = ({ offset = 0 }: BookingFilters, { data }: Found) => offset + data.results.hits.length;

/** Fetches the first page of a search, or the one after those that are held, ready to be shown. */
export async function fetchSearchPage(filters: BookingFilters, held?: Found): Promise<Found> {
  const paged = held ? { ...filters, offset: nextOffset(filters, held) } : filters;
  const { results, blockOffs } = await getDoctorMatches(paged);
  const { hitIDs, hits } = setUpDirectoryData({
    resHits: results.hits,
    currHitIDs: held?.hitIDs,
    blockedOff: blockOffs,
    todayMomentUTC: getCurrentTime(),
    filters,
    blockbooking: store.getState().Account.details?.blockbooking,
  });
  logDoctorSearch(filters);
  return { hitIDs, data: { results: { ...results, hits } } };
}

/** What is held, with a further page behind it. The first page's total stays. */
export const withNextPage = ({ data }: Found, next: Found): Found => ({
  hitIDs: next.hitIDs,
  data: { results: { ...data.results, hits: [...data.results.hits, ...next.data.results.hits] } },
});
