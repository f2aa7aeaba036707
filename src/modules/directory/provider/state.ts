import { EMPTY_SEARCH_HITS_RESULT } from '../constants';
import type { ReferenceItem, SearchResults } from '../types';

/** The state of one search. Keeps the previous results while a new search is loading, and if the new search fails. */
export type DirectorySearchState = SearchResults & {
  loading: boolean;
  errorMessage: string | null;
  /** Whether the last request failed because of an outage, so that a retry can succeed. */
  hasOutage: boolean;
};

/** The fields of `DirectorySearchState` belong to the main search, which the results screen shows. */
export type DirectoryState = DirectorySearchState & {
  /** Whether the last refresh has failed. The results still match the filters, but the schedules can be outdated. */
  isOutdated: boolean;
  loadingMore: boolean;
  errorLoadingMore: string | null;
  /** The specialties of each doctor, by the doctor's usertag. */
  doctorSpecializations: Record<string, ReferenceItem[]>;
  /** The other searches, by request id. */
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
