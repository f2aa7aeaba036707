import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { ScreenNames } from '../routeNames';
import { Booking } from '../slice';
import type { BookingFilters } from '../types';

/** If a results screen is already open, these values replace the params from the health assistant (a chatbot). */
const clearedAssistantParams = { _bookingSession: undefined, _recommendedSpecializations: undefined };

type Options = {
  /** Whether a link has opened the search. If so, the search keeps the `offset` from the link. */
  isFromLink?: boolean;
  /**
   * Whether to keep the params of the health assistant (a chatbot), because the patient has only changed the filters.
   */
  keepsAssistantParams?: boolean;
  /**
   * Whether the specialty in the filters was chosen by the app and not by the patient. If the patient then types a
   * search text, the search ignores this specialty.
   */
  isSpecialtyChosenByApp?: boolean;
};

/** Replaces the search filters and shows the results. If a results screen is already open, returns to that screen. */
export function openSearchResults(
  filters: BookingFilters,
  params: RouteParams[typeof ScreenNames.SearchResults] = {},
  { isFromLink = false, keepsAssistantParams = false, isSpecialtyChosenByApp }: Options = {},
): void {
  store.dispatch(Booking.updateFilters({ filters, isFromLink, proposesSpecialty: isSpecialtyChosenByApp }));
  const assistantParams = keepsAssistantParams ? {} : clearedAssistantParams;
  const newParams = { searchText: '', ...assistantParams, ...params };
  navigationRef.navigate(ScreenNames.SearchResults, newParams, { pop: true, merge: true });
}
