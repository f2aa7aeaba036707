import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { ScreenNames } from '../routeNames';
import { Booking } from '../slice';
import type { BookingFilters } from '../types';

/** Removes the params that the health assistant has added to results that are already open. */
const withoutAssistantParams = { _bookingSession: undefined, _recommendedSpecializations: undefined };

type Options = {
  /** A link can start the search at a later result than the first one. */
  isFromLink?: boolean;
  /** Whether the patient only changes the filters of the open results. The health assistant's params then stay. */
  keepsAssistantParams?: boolean;
  /** Whether the app has chosen the specialty, not the patient. The next typed search then ignores the specialty. */
  proposesSpecialty?: boolean;
};

/** Replaces the search filters and shows the results. If a results screen is already open, returns to that screen. */
export function openSearchResults(
  filters: BookingFilters,
  params: RouteParams[typeof ScreenNames.SearchResults] = {},
  { isFromLink = false, keepsAssistantParams = false, proposesSpecialty }: Options = {},
): void {
  store.dispatch(Booking.updateFilters({ filters, isFromLink, proposesSpecialty }));
  const assistantParams = keepsAssistantParams ? {} : withoutAssistantParams;
  const newParams = { searchText: '', ...assistantParams, ...params };
  navigationRef.navigate(ScreenNames.SearchResults, newParams, { pop: true, merge: true });
}
