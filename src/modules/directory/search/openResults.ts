import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { ScreenNames } from '../routeNames';
import { Booking } from '../slice';
import type { BookingFilters } from '../types';

/** Replaces the filters and shows their results: on the results screen that is open already, or else on a new one. */
export function openResults(
  filters: BookingFilters,
  params: RouteParams[typeof ScreenNames.SearchResults] = {},
  { isFromLink = false } = {},
): void {
  store.dispatch(Booking.updateFilters({ filters, isFromLink }));
  navigationRef.navigate(ScreenNames.SearchResults, { searchText: '', ...params }, { pop: true, merge: true });
}
