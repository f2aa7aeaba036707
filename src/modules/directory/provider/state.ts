import { EMPTY_SEARCH_HITS_RESULT } from '../constants';
import type { ReferenceItem, SearchResults } from '../types';

/**
 * The state of one search. While a new search is loading, or if the new search fails, the state still contains the
 * previous results.
 */
export type DirectorySearchState = SearchResults & {
  loading: boolean;
  errorMessage: string | null;
  /** Whether the last request failed because of an outage. Outages are temporary, so a retry can succeed. */
  hasOutage: boolean;
};

/** The state of the search on the results screen. `dataObj` contains the states of all other searches. */
export type DirectoryState = DirectorySearchState & {
  /**
   * Whether the app has failed to refresh the results. The results still match the filters, but the doctors' schedules
   * can be outdated.
   */
  isOutdated: boolean;
  loadingMore: boolean;
  errorLoadingMore: string | null;
  /** The specialties of each doctor, by the doctor's usertag. */
  doctorSpecializations: Record<string, ReferenceItem[]>;
  /** The states of searches with a `requestID`, by this id. */
  dataObj: Record<string, DirectorySearchState>;
};

export const initialSearchState: DirectorySearchState = {
  loading: false,
  errorMessage: null,
  hasOutage: false,
  hitIDs: new Set(),
  data: { results: EMPTY_SEARCH_HITS_RESULT },
};

export const InitialState: DirectoryState = {
  ...initialSearchState,
  isOutdated: false,
  loadingMore: false,
  errorLoadingMore: null,
  doctorSpecializations: {},
  dataObj: {},
};
