import { getPhilippineToday } from '@/core/clock';
import { parseDate } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { store } from '@/core/store/store';
import { toTitleCase } from '@/core/text';
import type { BookingFilters, ReferenceItem } from '@/modules/directory/types';

import { spokenDayFormat } from '../constants';
import type { SearchArgument } from '../types';

const byName = [
  { key: 'specialist', filter: 'specializations', title: 'Select Specialty' },
  { key: 'location', filter: 'locations', title: 'Select Location' },
  { key: 'hospitalname', filter: 'hospitals', title: 'Select Hospital' },
  { key: 'hmo', filter: 'hmos', title: 'Select HMO' },
] as const;

/** For a criterion that names an item of one of the directory's lists. */
export const listOfCriterion = (key: string) => byName.find((list) => list.key === key);

const itemNamed = (filter: (typeof byName)[number]['filter'], name: string) =>
  store.getState().Booking[`doctor-${filter}`].find((item) => item.name.toLowerCase() === name.toLowerCase());

const dayOf = (text: string) => parseDate(toTitleCase(text.toLowerCase()), spokenDayFormat);

function filterValueIsValid(key: string, value: string): boolean {
  if (key === 'appointmentdate') return dayOf(value).isValid();
  if (key === 'appointmenttime') return ['morning', 'noon', 'evening'].includes(value);
  const list = listOfCriterion(key);
  return !list || !!itemNamed(list.filter, value);
}

/** The assistant also sends the criteria that it has nothing for. */
export const argumentsOf = (criteria: Record<string, string>): SearchArgument[] =>
  Object.entries(criteria)
    .filter(([, value]) => value.trim())
    .map(([key, value]) => ({ key, value, valid: filterValueIsValid(key, value.toLowerCase()) }));

const weekdays = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];

/** The day that words like "tomorrow" or "next friday" mean; empty for any others. */
export function clarifyDate(text: string, today = getPhilippineToday()): string {
  const sinceMonday = (today.day() + 6) % 7;
  const daysAhead = new Map<string, number>([
    ['today', 0],
    ['tomorrow', 1],
    ['next week', 7],
    ...weekdays.map((name, place) => [`next ${name}`, 7 - sinceMonday + place] as const),
  ]).get(text.toLowerCase());
  return daysAhead === undefined ? '' : today.add(daysAhead, 'day').format(spokenDayFormat);
}

/** Of an earlier search only the specialty is carried over. */
export function filtersOf(criteria: SearchArgument[], earlier?: BookingFilters): BookingFilters {
  const filters: BookingFilters = { specializations: earlier?.specializations, limit: 20 };
  for (const { key, value } of criteria) {
    const list = listOfCriterion(key);
    const item = list && itemNamed(list.filter, value);
    if (list && item) filters[list.filter] = [item];
    if (key === 'appointmentdate' && dayOf(value).isValid()) filters.date = dayOf(value).format(calendarDateFormat);
    if (key === 'appointmenttime') filters.time = [value.toLowerCase()];
  }
  return filters;
}

export type SearchKey = { specialty?: string; location?: string; hospitalname?: string; hmo?: string };

const uriOf = ([item]: (ReferenceItem | string)[] = []) => (typeof item === 'object' ? (item.uri ?? item.name) : item);

export const searchKeyOf = ({ specializations, locations, hospitals, hmos }: BookingFilters): SearchKey => ({
  specialty: uriOf(specializations),
  location: uriOf(locations),
  hospitalname: uriOf(hospitals),
  hmo: uriOf(hmos),
});

export const idMaker = ({ specialty, location, hospitalname, hmo }: SearchKey): string =>
  [specialty, location, hospitalname, hmo].join('_');
