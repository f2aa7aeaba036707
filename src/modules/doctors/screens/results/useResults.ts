import { useLayoutEffect, useState } from 'react';

import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { logPress } from '@/core/logging/logging';
import { useRetry } from '@/core/reading/useRetry';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { DirectoryData } from '@/modules/directory/provider/DirectoryData';
import { ConsultationTypes } from '@/modules/directory/schedules/constants';
import { getFiltersCount } from '@/modules/directory/search/activeFilters';
import { Booking } from '@/modules/directory/slice';
import type { BookingFilters } from '@/modules/directory/types';

/** Each tab restricts the search to some consultation types. An empty list means all types. */
export type Tab = { label: string; id: string; consultationTypes: string[] };

export const tabs: [Tab, ...Tab[]] = [
  { label: 'All', id: 'SearchResults_AllTab', consultationTypes: [] },
  { label: 'In-Person', id: 'SearchResults_InPersonTab', consultationTypes: [ConsultationTypes.physical] },
  { label: 'Online', id: 'SearchResults_OnlineTab', consultationTypes: [ConsultationTypes.online] },
];

type ResultsParams = { searchText?: string } | undefined;

/**
 * Returns the text for the search bar. The text changes when the screen gets new route params with a text. When the
 * patient removes all filters, the text becomes empty.
 */
function useSearchText(filters: BookingFilters, routeParams: ResultsParams): string {
  const [previousSearch, setPreviousSearch] = useState({
    filters,
    routeParams,
    searchText: routeParams?.searchText ?? '',
  });
  const hasNewFilters = previousSearch.filters !== filters;
  const hasNewParams = previousSearch.routeParams !== routeParams;
  if (!hasNewFilters && !hasNewParams) return previousSearch.searchText;

  const hasActiveFilters = Boolean(filters.name) || getFiltersCount(filters) > 0;
  const wereFiltersRemoved = hasNewFilters && !hasActiveFilters;
  let { searchText } = previousSearch;
  if (hasNewParams && routeParams?.searchText) searchText = routeParams.searchText;
  else if (wereFiltersRemoved) searchText = '';
  // Setting the state during a render makes React render again immediately.
  setPreviousSearch({ filters, routeParams, searchText });
  return searchText;
}

/**
 * Searches for doctors when the screen opens and when the filters change. Also searches again each day, because the
 * results contain the earliest schedules.
 */
export function useResults(routeParams: ResultsParams) {
  const filters = useAppSelector((state) => state.Booking.filters);
  const directory = DirectoryData.useValue();
  const { func__GetDoctors: searchDoctors, func__LoadMore: loadNextPage } = directory;
  const searchText = useSearchText(filters, routeParams);
  const today = usePhilippineDay();
  const matchesFilters = ({ consultationTypes }: Tab) =>
    String(consultationTypes) === String(filters.consultationtype ?? []);
  const selectedTab = tabs.find(matchesFilters) ?? tabs[0];

  // `searchDoctors` reads the filters from the store. With `useEffect`, the screen would briefly show the previous
  // results.
  useLayoutEffect(() => {
    void searchDoctors();
  }, [searchDoctors, filters, today]);

  const retryFailedRequest = () => {
    if (directory.loading) return undefined;
    if (directory.errorLoadingMore) return loadNextPage();
    return searchDoctors({ isQuiet: true });
  };
  useRetry(directory.hasOutage, retryFailedRequest);

  const selectTab = (tab: Tab) => {
    if (tab === selectedTab) return;
    logPress(tab.id);
    // The seed and the campaign id come from a search for on-demand doctors. The tabs search among all doctors.
    const { seed: _, ...otherFilters } = filters;
    const newFilters = { ...otherFilters, consultationtype: tab.consultationTypes, OnDemandCampaignId: [] };
    store.dispatch(Booking.updateFilters({ filters: newFilters }));
  };
  return { filters, directory, searchText, selectedTab, selectTab };
}
