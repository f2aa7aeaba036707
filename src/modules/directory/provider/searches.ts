import { isOutage } from '@/core/requests/RequestFailure';
import { learnServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';

import { nextOffset, searchPage, withNextPage } from '../search/searchPage';
import type { BookingFilters, Found } from '../types';
import { type DirectorySearchState, type DirectoryState, noSearch } from './state';
import type { HeldState } from './useHeldState';

export type SearchOptions = {
  /** In place of the store's. */
  filters?: BookingFilters;
  /** Keeps the search apart, under this name in `dataObj`. */
  requestID?: string;
  /** Of several searches in quick succession with this key, only the last is sent. */
  idBuffer?: string;
  /** Another try of the same, without a spinner. */
  isQuiet?: boolean;
  thenCallback?(found: Found): void;
  catchCallback?(): void;
};

const pause = 800;

/** The searches of the provider. Of each record only the newest one counts. */
export function createSearches(held: HeldState<DirectoryState>) {
  const newest = new Map<string, object>();
  const timers = new Map<string, ReturnType<typeof setTimeout>>();
  let shownFilters: BookingFilters = {};
  let isOver = false;

  function change(requestID: string, changed: Partial<DirectorySearchState>) {
    const { dataObj } = held.get();
    if (!requestID) held.merge({ ...changed, isOutdated: false, loadingMore: false, errorLoadingMore: null });
    else held.merge({ dataObj: { ...dataObj, [requestID]: { ...(dataObj[requestID] ?? noSearch), ...changed } } });
  }

  function search(options: SearchOptions = {}): void {
    const { requestID = '', idBuffer, isQuiet, thenCallback, catchCallback } = options;
    const mine = {};
    newest.set(requestID, mine);
    if (!isQuiet) change(requestID, { loading: true });

    const run = async () => {
      await learnServerTime();
      const filters = options.filters ?? store.getState().Booking.filters;
      let isUnanswered = false;
      const found = await searchPage(filters).catch((failure) => {
        isUnanswered = isOutage(failure);
      });
      if (isOver) return;
      if (newest.get(requestID) === mine) {
        if (found && !requestID) shownFilters = filters;
        const isOutdated = !found && !requestID && filters === shownFilters;
        change(requestID, {
          ...found,
          loading: false,
          isUnanswered,
          errorMessage: found || isOutdated ? '' : 'Failed to search. Please try again',
        });
        if (isOutdated) held.merge({ isOutdated });
      }
      if (found) thenCallback?.(found);
      else catchCallback?.();
    };
    if (!idBuffer) return void run();
    clearTimeout(timers.get(idBuffer));
    timers.set(idBuffer, setTimeout(run, pause));
  }

  async function loadMore(): Promise<void> {
    const { loading, loadingMore, errorMessage, data } = held.get();
    if (
      loading ||
      loadingMore ||
      errorMessage ||
      (data.results.total.value ?? 0) <= nextOffset(shownFilters, held.get())
    )
      return;
    const continued = newest.get('');
    held.merge({ loadingMore: true });
    let isUnanswered = false;
    const page = await searchPage(shownFilters, held.get()).catch((failure) => {
      isUnanswered = isOutage(failure);
    });
    if (newest.get('') !== continued) return;
    held.merge({
      ...(page && withNextPage(held.get(), page)),
      loadingMore: false,
      isUnanswered,
      errorLoadingMore: page ? '' : 'Failed to load more results. Please try again.',
    });
  }

  function stop() {
    isOver = true;
    timers.forEach(clearTimeout);
  }

  return { search, loadMore, stop };
}
