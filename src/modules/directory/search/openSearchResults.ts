import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { ScreenNames } from '../routeNames';
import { Booking } from '../slice';
import type { BookingFilters } from '../types';

const ownSearch = { _bookingSession: undefined, _recommendedSpecializations: undefined };

type Options = {
  isFromLink?: boolean;
  /** The open results are only narrowed: what the health assistant found stays the assistant's. */
  refines?: boolean;
  /** The patient hasn't chosen the specialty: it won't narrow what is typed next. */
  proposesSpecialty?: boolean;
};

/** Replaces the filters and shows their results: on the results screen that is open already, or else on a new one. */
export function openSearchResults(
  filters: BookingFilters,
  params: RouteParams[typeof ScreenNames.SearchResults] = {},
  { isFromLink = false, refines = false, proposesSpecialty }: Options = {},
): void {
  store.dispatch(Booking.updateFilters({ filters, isFromLink, proposesSpecialty }));
  const origin = refines ? {} : ownSearch;
  const fresh = { searchText: '', ...origin, ...params };
  navigationRef.navigate(ScreenNames.SearchResults, fresh, { pop: true, merge: true });
}
