import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { toInstant } from '@/core/dates/instants';
import { adjustDateDayToBookingDay } from '@/core/dates/weekdays';
import { store } from '@/core/store/store';
import { ScreenNames } from '@/modules/directory/routeNames';
import { dataTypeKeys, filterFieldsDefinitions } from '@/modules/directory/search/filterFields';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import type { BookingFilters, ItemFilterKey, ReferenceItem } from '@/modules/directory/types';
import type { DateResult } from '@/modules/selectors/date/types';
import { ScreenNames as SelectorScreenNames } from '@/modules/selectors/routeNames';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';

/** The filters whose values the patient selects from a list. The screen shows the filters in this order. */
export const filterFields: ItemFilterKey[] = ['locations', 'hospitals', 'serviceIds', 'hmos', 'specializations'];

type DraftFilters = Required<Pick<BookingFilters, ItemFilterKey | 'date' | 'time' | 'fee'>> &
  Pick<BookingFilters, 'gender'>;

const createDraftFilters = (filters: BookingFilters): DraftFilters => ({
  locations: filters.locations ?? [],
  specializations: filters.specializations ?? [],
  hmos: filters.hmos ?? [],
  hospitals: filters.hospitals ?? [],
  serviceIds: filters.serviceIds ?? [],
  date: filters.date ?? '',
  time: filters.time ?? [],
  fee: filters.fee ?? 0,
  gender: filters.gender,
});

/** This screen doesn't show the gender, so don't count it. */
function countSelectedValues({ gender: _, ...visibleFilters }: DraftFilters): number {
  const selectedValues = Object.values(visibleFilters).flat().filter(Boolean);
  return selectedValues.length;
}

/** Edits a copy of the search filters. The search only changes when the patient applies the edited filters. */
export function useDraftFilters() {
  const navigation = useNavigation();
  const [draftFilters, setDraftFilters] = useState(() => createDraftFilters(store.getState().Booking.filters));
  const updateFilters = (changes: Partial<DraftFilters>) =>
    setDraftFilters((previousFilters) => ({ ...previousFilters, ...changes }));
  const clearFilters = () => setDraftFilters(createDraftFilters({}));

  const itemResultParams = useReturnTarget<{ dataType: string; value: ReferenceItem[] }>(
    ScreenNames.SearchFilter,
    (result) => {
      const filterKey = filterFields.find((key) => dataTypeKeys[key] === result.dataType);
      if (filterKey) updateFilters({ [filterKey]: result.value });
    },
  );
  const openItemSelector = (filterKey: ItemFilterKey) =>
    navigation.navigate(SelectorScreenNames.ItemSelector, {
      ...itemResultParams,
      dataType: dataTypeKeys[filterKey],
      title: filterFieldsDefinitions[filterKey].placeholder,
      searchable: true,
      multiple: true,
      selectedValues: draftFilters[filterKey],
    });

  const dateResultParams = useReturnTarget<DateResult>('FormField__Date_dateField', (result) =>
    updateFilters({ date: result.selectedDate }),
  );
  const openDatePicker = () =>
    navigation.navigate(SelectorScreenNames.DateTimePicker, {
      ...dateResultParams,
      title: 'Select date',
      sectionTitle__date: '',
      chosenDate: draftFilters.date,
    });

  const applyFilters = () => {
    // Ignore a second press while this screen is closing.
    if (!navigation.isFocused()) return;
    const { consultationtype = [] } = store.getState().Booking.filters;
    const { date } = draftFilters;
    const dayofweek = date ? adjustDateDayToBookingDay(toInstant(date).day()) : undefined;
    navigation.goBack();
    openSearchResults({ ...draftFilters, dayofweek, consultationtype }, {}, { keepsAssistantParams: true });
  };

  return {
    draftFilters,
    selectedCount: countSelectedValues(draftFilters),
    updateFilters,
    clearFilters,
    openItemSelector,
    openDatePicker,
    applyFilters,
  };
}
