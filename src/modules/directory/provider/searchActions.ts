import { isOutage } from '@/core/requests/RequestFailure';
import { ensureServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';

import { appendPage, fetchSearchPage, getNextOffset } from '../search/fetchSearchPage';
import type { BookingFilters, SearchResults } from '../types';
import { type DirectorySearchState, type DirectoryState, initialSearchState } from './state';
import type { LatestState } from './useLatestState';

export type SearchOptions = {
  /** By default, the filters in the store. */
  filters?: BookingFilters;
  /**
   * Identifies the search. The results are saved in `dataObj` under this id. Without an id, this is the main search,
   * whose results the results screen shows.
   */
  requestID?: string;
  /**
   * Debounces the search: of several searches with the same `idBuffer` in quick succession, only the last one is sent.
   */
  idBuffer?: string;
  /** Whether to search without showing a spinner, for example for an automatic retry. */
  isQuiet?: boolean;
  /** Called with the results of this search, even if a newer search has already started. */
  thenCallback?(results: SearchResults): void;
};

const MAIN_SEARCH_ID = '';
const debounceMs = 800;

/** `results` is missing if the request failed. `hasOutage` is true if the reason was an outage. */
type SearchOutcome = { results?: SearchResults; hasOutage: boolean };

/** Like `fetchSearchPage`, but never rejects. */
const tryFetchPage = (filters: BookingFilters, previousResults?: SearchResults): Promise<SearchOutcome> =>
  fetchSearchPage(filters, previousResults).then(
    (results) => ({ results, hasOutage: false }),
    (error) => ({ hasOutage: isOutage(error) }),
  );

/** Creates the search functions of the React context `DirectoryData`. */
export function createSearchActions(latestState: LatestState<DirectoryState>) {
  /** The newest search for each `requestID`. The responses to older searches are ignored. */
  const newestSearches = new Map<string, symbol>();
  const debounceTimers = new Map<string, ReturnType<typeof setTimeout>>();
  /** The filters that led to the results on the results screen. */
  let shownFilters: BookingFilters = {};
  let isStopped = false;

  function updateSearch(requestID: string, changes: Partial<DirectorySearchState>) {
    if (requestID === MAIN_SEARCH_ID) {
      latestState.merge({ ...changes, isOutdated: false, loadingMore: false, errorLoadingMore: null });
      return;
    }
    const { dataObj } = latestState.get();
    const previousSearch = dataObj[requestID] ?? initialSearchState;
    latestState.merge({ dataObj: { ...dataObj, [requestID]: { ...previousSearch, ...changes } } });
  }

  /**
   * Resolves after a delay. If this function is called again with the same key during the delay, the previous promise
   * never resolves, so the previous search isn't sent.
   */
  function debounce(key: string): Promise<void> {
    clearTimeout(debounceTimers.get(key));
    return new Promise((resolve) => debounceTimers.set(key, setTimeout(resolve, debounceMs)));
  }

  /**
   * Shows the results of a search, or an error. If the results screen can't refresh its results, the previous results
   * stay visible and are marked as outdated.
   */
  function showOutcome(requestID: string, filters: BookingFilters, { results, hasOutage }: SearchOutcome) {
    const isMainSearch = requestID === MAIN_SEARCH_ID;
    const hasFailedToRefresh = isMainSearch && !results && filters === shownFilters;
    if (isMainSearch && results) shownFilters = filters;
    const shouldShowError = !results && !hasFailedToRefresh;
    const errorMessage = shouldShowError ? 'Failed to search. Please try again' : '';
    updateSearch(requestID, { ...results, loading: false, hasOutage, errorMessage });
    if (hasFailedToRefresh) latestState.merge({ isOutdated: true });
  }

  async function search(options: SearchOptions = {}) {
    const { requestID = MAIN_SEARCH_ID, idBuffer, isQuiet, thenCallback } = options;
    const currentSearch = Symbol('search');
    newestSearches.set(requestID, currentSearch);
    if (!isQuiet) updateSearch(requestID, { loading: true });
    if (idBuffer) await debounce(idBuffer);
    await ensureServerTime();
    const filters = options.filters ?? store.getState().Booking.filters;
    const outcome = await tryFetchPage(filters);
    if (isStopped) return;
    const isNewest = newestSearches.get(requestID) === currentSearch;
    if (isNewest) showOutcome(requestID, filters, outcome);
    if (outcome.results) thenCallback?.(outcome.results);
  }

  function canLoadMore(): boolean {
    const state = latestState.get();
    if (state.loading || state.loadingMore || state.errorMessage) return false;
    const totalCount = state.data.results.total.value ?? 0;
    return totalCount > getNextOffset(shownFilters, state);
  }

  /** Fetches the next page of results for the results screen. */
  async function loadMore(): Promise<void> {
    if (!canLoadMore()) return;
    // If another search starts before the response arrives, the fetched page doesn't belong to the new results.
    const currentSearch = newestSearches.get(MAIN_SEARCH_ID);
    latestState.merge({ loadingMore: true });
    const { results: nextPage, hasOutage } = await tryFetchPage(shownFilters, latestState.get());
    const isNewest = newestSearches.get(MAIN_SEARCH_ID) === currentSearch;
    if (!isNewest) return;
    latestState.merge({
      ...(nextPage && appendPage(latestState.get(), nextPage)),
      loadingMore: false,
      hasOutage,
      errorLoadingMore: nextPage ? '' : 'Failed to load more results. Please try again.',
    });
  }

  function stop() {
    isStopped = true;
    debounceTimers.forEach(clearTimeout);
  }

  return { search, loadMore, stop };
}

export type SearchActions = ReturnType<typeof createSearchActions>;
