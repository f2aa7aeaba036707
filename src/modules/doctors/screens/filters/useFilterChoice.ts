import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { toInstant } from '@/core/dates/instants';
import { store } from '@/core/store/store';
import { ScreenNames } from '@/modules/directory/routeNames';
import { adjustDateDayToBookingDay } from '@/modules/directory/schedules/weekdays';
import { dataTypeKeys, filterFieldsDefinitions } from '@/modules/directory/search/filterFields';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import type { BookingFilters, ItemFilterKey, ReferenceItem } from '@/modules/directory/types';
import type { DateResult } from '@/modules/selectors/date/types';
import { ScreenNames as Selectors } from '@/modules/selectors/routeNames';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';

/** In the order in which they are shown. */
export const filterFields: ItemFilterKey[] = ['locations', 'hospitals', 'serviceIds', 'hmos', 'specializations'];

type Choice = Required<Pick<BookingFilters, ItemFilterKey | 'date' | 'time' | 'fee'>> & Pick<BookingFilters, 'gender'>;

const choiceIn = (filters: BookingFilters): Choice => ({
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

/** The gender, which only a link sets, has no field here. */
const countOf = ({ gender: _, ...shown }: Choice) => Object.values(shown).flat().filter(Boolean).length;

/** The screen's own copy of the filters: only "Apply" changes the search. */
export function useFilterChoice() {
  const navigation = useNavigation();
  const [choice, setChoice] = useState(() => choiceIn(store.getState().Booking.filters));
  const change = (fields: Partial<Choice>) => setChoice((held) => ({ ...held, ...fields }));

  const forItems = useSelectorResult<{ dataType: string; value: ReferenceItem[] }>(
    ScreenNames.SearchFilter,
    (answer) => {
      const key = filterFields.find((field) => dataTypeKeys[field] === answer.dataType);
      if (key) change({ [key]: answer.value });
    },
  );
  const pickItems = (key: ItemFilterKey) =>
    navigation.navigate(Selectors.ItemSelector, {
      ...forItems,
      dataType: dataTypeKeys[key],
      title: filterFieldsDefinitions[key].placeholder,
      searchable: true,
      multiple: true,
      selectedValues: choice[key],
    });

  const forDate = useSelectorResult<DateResult>('FormField__Date_dateField', (answer) =>
    change({ date: answer.selectedDate }),
  );
  const pickDate = () =>
    navigation.navigate(Selectors.DateTimePicker, {
      ...forDate,
      title: 'Select date',
      sectionTitle__date: '',
      chosenDate: choice.date,
    });

  const apply = () => {
    if (!navigation.isFocused()) return;
    const { consultationtype = [] } = store.getState().Booking.filters;
    const dayofweek = choice.date ? adjustDateDayToBookingDay(toInstant(choice.date).day()) : undefined;
    navigation.goBack();
    openSearchResults({ ...choice, dayofweek, consultationtype }, {}, { refines: true });
  };

  return { choice, count: countOf(choice), change, clear: () => setChoice(choiceIn({})), pickItems, pickDate, apply };
}
