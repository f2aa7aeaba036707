import { getCurrentTime } from '@/core/clock';
import { logDoctorSearch } from '@/core/logging/logging';
import { store } from '@/core/store/store';

import { getDoctorMatches } from '../service';
import type { BookingFilters, SearchResults } from '../types';
import { setUpDirectoryData } from './setUpDirectoryData';

/** A link can set the offset of the first page, so add the number of loaded results to that offset. */
export const getNextOffset = ({ offset = 0 }: BookingFilters, { data }: SearchResults): number =>
  offset + data.results.hits.length;

/** Fetches the first page of a search. With `previousResults`, fetches the page after those results. */
export async function fetchSearchPage(
  filters: BookingFilters,
  previousResults?: SearchResults,
): Promise<SearchResults> {
  const pageFilters = previousResults ? { ...filters, offset: getNextOffset(filters, previousResults) } : filters;
  const { results, blockOffs } = await getDoctorMatches(pageFilters);
  const { hitIDs, hits } = setUpDirectoryData({
    pageHits: results.hits,
    previousDoctorIds: previousResults?.hitIDs,
    blockOffs,
    currentTime: getCurrentTime(),
    filters,
    usertagsBlockedForAccount: store.getState().Account.details?.blockbooking,
  });
  logDoctorSearch(filters);
  return { hitIDs, data: { results: { ...results, hits } } };
}

/** Adds the hits of the next page. Keeps the total number of hits from the first page. */
export function appendPage({ data }: SearchResults, nextPage: SearchResults): SearchResults {
  const hits = [...data.results.hits, ...nextPage.data.results.hits];
  return { hitIDs: nextPage.hitIDs, data: { results: { ...data.results, hits } } };
}
