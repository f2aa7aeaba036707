import { useState } from 'react';

import { useStateContainer } from '../provider/useStateContainer';
import type { BookingFilters, PreparedHit, SearchResults } from '../types';
import { appendPage, fetchSearchPage } from './fetchSearchPage';
import { useServerTimeMoment } from './useServerTimeMoment';

/** `promise` exists while the request is in flight. */
export type SearchState = Partial<SearchResults> & { isFetching: boolean; promise?: Promise<PreparedHit[]> };

type SearchOptions = {
  filters?: BookingFilters;
  /** Whether to fetch the page after the previous results, instead of the first page. */
  fetchMore?: boolean;
  /** Separates several searches of one screen. */
  requestID?: string;
};

const DEFAULT_REQUEST_ID = 'default';

/**
 * Searches for doctors, and keeps the results in this screen instead of sharing them with other screens. `data`
 * contains the state of each search by request id.
 *
 * `fetchDoctors` returns the hits of the fetched page, or rejects. While a search with the same request id is in
 * flight, it returns the promise of that search. The function never changes, so effects can depend on it.
 */
export function useDoctorSearch() {
  // The search needs the server's time to calculate the doctors' earliest schedules.
  useServerTimeMoment();
  const [data, stateContainer] = useStateContainer<Record<string, SearchState | undefined>>({});

  const [fetchDoctors] = useState(() => (options: SearchOptions = {}): Promise<PreparedHit[]> => {
    const { filters = {}, fetchMore, requestID = DEFAULT_REQUEST_ID } = options;
    const previousState = stateContainer.get()[requestID];
    if (previousState?.promise) return previousState.promise;

    const updateState = (newState: SearchState) => stateContainer.merge({ [requestID]: newState });
    const previousResults = fetchMore ? getLoadedResults(previousState) : undefined;
    const promise = fetchSearchPage(filters, previousResults).then(
      (page) => {
        const results = previousResults ? appendPage(previousResults, page) : page;
        updateState({ ...results, isFetching: false });
        return page.data.results.hits;
      },
      (error) => {
        updateState({ ...previousState, isFetching: false });
        throw error;
      },
    );
    updateState({ ...previousState, isFetching: true, promise });
    return promise;
  });
  return { data, fetchDoctors };
}

function getLoadedResults(searchState?: SearchState): SearchResults | undefined {
  const { data, hitIDs } = searchState ?? {};
  return data && hitIDs ? { data, hitIDs } : undefined;
}
