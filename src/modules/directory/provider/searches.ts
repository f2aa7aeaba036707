import { isOutage } from '@/core/requests/RequestFailure';
import { ensureServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';

import { fetchSearchPage, nextOffset, withNextPage } from '../search/fetchSearchPage';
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
};

const pause = 800;

type Answer = { found?: Found; isUnanswered: boolean };

const ask = (filters: BookingFilters, held?: Found): Promise<Answer> =>
  fetchSearchPage(filters, held).then(
    (found) => ({ found, isUnanswered: false }),
    (failure) => ({ isUnanswered: isOutage(failure) }),
  );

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

  /** Only the last of several calls with one key goes on. */
  function settle(key: string): Promise<void> {
    clearTimeout(timers.get(key));
    return new Promise((goOn) => timers.set(key, setTimeout(goOn, pause)));
  }

  function show(requestID: string, filters: BookingFilters, { found, isUnanswered }: Answer) {
    const isOutdated = !requestID && !found && filters === shownFilters;
    if (!requestID && found) shownFilters = filters;
    const errorMessage = found || isOutdated ? '' : 'Failed to search. Please try again';
    change(requestID, { ...found, loading: false, isUnanswered, errorMessage });
    if (isOutdated) held.merge({ isOutdated });
  }

  async function search({ requestID = '', idBuffer, isQuiet, thenCallback, ...given }: SearchOptions = {}) {
    const mine = {};
    newest.set(requestID, mine);
    if (!isQuiet) change(requestID, { loading: true });
    if (idBuffer) await settle(idBuffer);
    await ensureServerTime();
    const filters = given.filters ?? store.getState().Booking.filters;
    const answer = await ask(filters);
    if (isOver) return;
    if (newest.get(requestID) === mine) show(requestID, filters, answer);
    if (answer.found) thenCallback?.(answer.found);
  }

  function hasMore(): boolean {
    const { loading, loadingMore, errorMessage, data } = held.get();
    const isBusy = loading || loadingMore;
    return !isBusy && !errorMessage && (data.results.total.value ?? 0) > nextOffset(shownFilters, held.get());
  }

  async function loadMore(): Promise<void> {
    if (!hasMore()) return;
    const continued = newest.get('');
    held.merge({ loadingMore: true });
    const { found, isUnanswered } = await ask(shownFilters, held.get());
    if (newest.get('') !== continued) return;
    held.merge({
      ...(found && withNextPage(held.get(), found)),
      loadingMore: false,
      isUnanswered,
      errorLoadingMore: found ? '' : 'Failed to load more results. Please try again.',
    });
  }

  function stop() {
    isOver = true;
    timers.forEach(clearTimeout);
  }

  return { search, loadMore, stop };
}
