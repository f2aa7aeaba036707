import { useState } from 'react';

import { useLatestState } from '../provider/useLatestState';
import type { BookingFilters, PreparedHit, SearchResults } from '../types';
import { appendPage, fetchSearchPage } from './fetchSearchPage';
import { useServerTimeMoment } from './useServerTimeMoment';

/** The state of one search. `promise` only exists while the request is in flight. */
export type SearchState = Partial<SearchResults> & { isFetching: boolean; promise?: Promise<PreparedHit[]> };

type SearchOptions = {
  filters?: BookingFilters;
  /** Whether to fetch the page after the previous results, instead of the first page. */
  fetchMore?: boolean;
  /** Identifies the search if one screen has several searches. */
  requestID?: string;
};

const DEFAULT_REQUEST_ID = 'default';

/**
 * Searches for doctors. Unlike the results in `DirectoryData`, these results belong to a single screen. `data` contains
 * the state of each search by request id.
 *
 * `fetchDoctors` returns the search results of the fetched page, or rejects. If a search with the same request id is
 * already in flight, it returns the promise of that search. Effects can depend on `fetchDoctors`, because it is the
 * same function in each render.
 */
export function useDoctorSearch() {
  // The search needs the server's time to calculate the doctors' earliest schedules.
  useServerTimeMoment();
  const [searchStates, latestStates] = useLatestState<Record<string, SearchState | undefined>>({});

  const startSearch = (options: SearchOptions = {}): Promise<PreparedHit[]> => {
    const { filters = {}, fetchMore, requestID = DEFAULT_REQUEST_ID } = options;
    const previousState = latestStates.get()[requestID];
    if (previousState?.promise) return previousState.promise;

    const updateState = (newState: SearchState) => latestStates.merge({ [requestID]: newState });
    const previousResults = fetchMore ? getLoadedResults(previousState) : undefined;
    const handlePage = (page: SearchResults) => {
      const loadedResults = previousResults ? appendPage(previousResults, page) : page;
      updateState({ ...loadedResults, isFetching: false });
      return page.data.results.hits;
    };
    const handleError = (error: unknown) => {
      // `previousState` has no `promise`, so the next search sends a new request.
      updateState({ ...previousState, isFetching: false });
      throw error;
    };
    const promise = fetchSearchPage(filters, previousResults).then(handlePage, handleError);
    updateState({ ...previousState, isFetching: true, promise });
    return promise;
  };
  // Keep the function from the first render, so that effects can depend on it.
  const [fetchDoctors] = useState(() => startSearch);
  return { data: searchStates, fetchDoctors };
}

function getLoadedResults(searchState?: SearchState): SearchResults | undefined {
  const { data, hitIDs } = searchState ?? {};
  return data && hitIDs ? { data, hitIDs } : undefined;
}
