import { useState } from 'react';

import { type LatestState, useLatestState } from '../provider/useLatestState';
import type { BookingFilters, DoctorSearchResult, SearchResults } from '../types';
import { appendPage, fetchSearchPage } from './fetchSearchPage';
import { useServerTimeMoment } from './useServerTimeMoment';

/** The state of one search. `promise` only exists while the request is in flight. */
type SearchState = Partial<SearchResults> & { isFetching: boolean; promise?: Promise<DoctorSearchResult[]> };

/** The state of each search, by request id. */
type SearchStates = Record<string, SearchState | undefined>;

type SearchOptions = {
  filters?: BookingFilters;
  /** Whether to fetch the page after the previous results, instead of the first page. */
  fetchMore?: boolean;
  /** Identifies the search if one screen has several searches. */
  requestID?: string;
};

const DEFAULT_REQUEST_ID = 'default';

/**
 * Searches for doctors. Unlike the results in `DirectoryData`, these results belong to a single screen. `fetchDoctors`
 * returns the results of the fetched page, and is the same function in each render.
 */
export function useDoctorSearch() {
  // Fetch the server's time, which the search uses for the doctors' schedules.
  useServerTimeMoment();
  const [searchStates, latestSearchStates] = useLatestState<SearchStates>({});
  const [fetchDoctors] = useState(() => createSearchFunction(latestSearchStates));
  return { data: searchStates, fetchDoctors };
}

/** Creates `fetchDoctors`. The state keeps the results of all pages, but the promise resolves to the new page only. */
function createSearchFunction(latestSearchStates: LatestState<SearchStates>) {
  return (options: SearchOptions = {}): Promise<DoctorSearchResult[]> => {
    const { filters = {}, fetchMore, requestID = DEFAULT_REQUEST_ID } = options;
    const previousState = latestSearchStates.get()[requestID];
    // While a search is in flight, new filters for its `requestID` are ignored.
    if (previousState?.promise) return previousState.promise;

    const updateState = (changes: SearchState) =>
      latestSearchStates.merge({ [requestID]: { ...latestSearchStates.get()[requestID], ...changes } });
    const previousResults = fetchMore ? getLoadedResults(previousState) : undefined;
    const fetchAndStorePage = async () => {
      try {
        const newPage = await fetchSearchPage(filters, previousResults);
        const allResults = previousResults ? appendPage(previousResults, newPage) : newPage;
        updateState({ ...allResults, isFetching: false, promise: undefined });
        return newPage.data.results.hits;
      } catch (error) {
        updateState({ isFetching: false, promise: undefined });
        throw error;
      }
    };
    const promise = fetchAndStorePage();
    updateState({ isFetching: true, promise });
    return promise;
  };
}

function getLoadedResults(searchState?: SearchState): SearchResults | undefined {
  const { data, hitIDs } = searchState ?? {};
  return data && hitIDs ? { data, hitIDs } : undefined;
}
