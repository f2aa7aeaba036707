import { EMPTY_SEARCH_HITS_RESULT } from '../constants';
import type { ReferenceItem, SearchResults } from '../types';

/** While a new search is loading, and after it fails, the previous results stay. */
export type DirectorySearchState = SearchResults & {
  loading: boolean;
  errorMessage: string | null;
  /** Whether the last request failed because of an outage, so that a retry can succeed. */
  isUnanswered: boolean;
};

/** The fields of `DirectorySearchState` belong to the main search, which the results screen shows. */
export type DirectoryState = DirectorySearchState & {
  /** Whether the last refresh has failed. The results still match the filters, but the schedules can be outdated. */
  isOutdated: boolean;
  loadingMore: boolean;
  errorLoadingMore: string | null;
  /** By usertag. */
  doctorSpecializations: Record<string, ReferenceItem[]>;
  /** The other searches, by request id. */
  dataObj: Record<string, DirectorySearchState>;
};

export const initialSearchState: DirectorySearchState = {
  loading: false,
  errorMessage: null,
  isUnanswered: false,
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
