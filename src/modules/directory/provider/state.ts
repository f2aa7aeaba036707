import { EMPTY_SEARCH_HITS_RESULT } from '../constants';
import type { Found, ReferenceItem } from '../types';

export type DirectorySearchState = Found & {
  /** A new search is under way; what the last one found stays meanwhile. */
  loading: boolean;
  errorMessage: string | null;
  /** The last search, or its next page, got no answer, which may still come. */
  isUnanswered: boolean;
};

export type DirectoryState = DirectorySearchState & {
  /** The same search failed when it was repeated: what it found before still stands. */
  isOutdated: boolean;
  loadingMore: boolean;
  errorLoadingMore: string | null;
  /** By usertag. */
  doctorSpecializations: Record<string, ReferenceItem[]>;
  /** Searches under a request id of their own. */
  dataObj: Record<string, DirectorySearchState>;
};

export const noSearch: DirectorySearchState = {
  loading: false,
  errorMessage: null,
  isUnanswered: false,
  hitIDs: new Set(),
  data: { results: EMPTY_SEARCH_HITS_RESULT },
};

export const InitialState: DirectoryState = {
  ...noSearch,
  isOutdated: false,
  loadingMore: false,
  errorLoadingMore: null,
  doctorSpecializations: {},
  dataObj: {},
};
