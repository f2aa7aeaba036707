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

export type Tab = { label: string; id: string; value: string[] };

export const tabs: [Tab, ...Tab[]] = [
  { label: 'All', id: 'SearchResults_AllTab', value: [] },
  { label: 'In-Person', id: 'SearchResults_InPersonTab', value: [ConsultationTypes.physical] },
  { label: 'Online', id: 'SearchResults_OnlineTab', value: [ConsultationTypes.online] },
];

type Params = { searchText?: string } | undefined;

/** What the bar shows: the words that the screen was last opened with, until the filters no longer stand for them. */
function useSearchText(filters: BookingFilters, params: Params): string {
  const [seen, setSeen] = useState({ filters, params, text: params?.searchText ?? '' });
  if (seen.filters === filters && seen.params === params) return seen.text;
  const isKept = seen.filters === filters || filters.name || getFiltersCount(filters) > 0;
  const text = (seen.params !== params && params?.searchText) || (isKept ? seen.text : '');
  setSeen({ filters, params, text });
  return text;
}

/** Searches when the screen opens, whenever the filters change, and on each new day, as the schedules do. */
export function useResults(params: Params) {
  const filters = useAppSelector((state) => state.Booking.filters);
  const directory = DirectoryData.useValue();
  const { func__GetDoctors, func__LoadMore } = directory;
  const searchText = useSearchText(filters, params);
  const today = usePhilippineDay();
  const tab = tabs.find(({ value }) => String(value) === String(filters.consultationtype ?? [])) ?? tabs[0];

  // Before the first picture, which would otherwise show the last search's doctors.
  // The provider reads the filters itself.
  useLayoutEffect(() => void func__GetDoctors(), [func__GetDoctors, filters, today]);

  useRetry(
    directory.isUnanswered,
    () => directory.loading || (directory.errorLoadingMore ? func__LoadMore() : func__GetDoctors({ isQuiet: true })),
  );

  const chooseTab = (chosen: Tab) => {
    if (chosen === tab) return;
    logPress(chosen.id);
    const { seed: _, ...kept } = filters;
    store.dispatch(
      Booking.updateFilters({ filters: { ...kept, consultationtype: chosen.value, OnDemandCampaignId: [] } }),
    );
  };
  return { filters, directory, searchText, tab, chooseTab };
}
