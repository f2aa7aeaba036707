import { getPhilippineToday } from '@/core/clock';
import { parseDate } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { store } from '@/core/store/store';
import { toTitleCase } from '@/core/text';
import type { BookingFilters, ReferenceItem } from '@/modules/directory/types';

import { chatDateFormat } from '../constants';
import type { SearchCriterion } from '../types';

/**
 * The filters whose value is an item of a list, such as one of the hospitals. `key` is the back end's name for the
 * filter, in `searcharguments`.
 */
const itemFilters = [
  { key: 'specialist', filterName: 'specializations', title: 'Select Specialty' },
  { key: 'location', filterName: 'locations', title: 'Select Location' },
  { key: 'hospitalname', filterName: 'hospitals', title: 'Select Hospital' },
  { key: 'hmo', filterName: 'hmos', title: 'Select HMO' },
] as const;

const dayTimes = ['morning', 'noon', 'evening'];

const maxSearchResults = 20;

export const findItemFilter = (criterionKey: string) => itemFilters.find(({ key }) => key === criterionKey);

type FilterName = (typeof itemFilters)[number]['filterName'];

function findListItem(filterName: FilterName, itemName: string): ReferenceItem | undefined {
  const listItems = store.getState().Booking[`doctor-${filterName}`];
  return listItems.find(({ name }) => name.toLowerCase() === itemName.toLowerCase());
}

const parseChatDate = (text: string) => parseDate(toTitleCase(text.toLowerCase()), chatDateFormat);

/** All values of unknown criteria count as valid. */
function filterValueIsValid(key: string, value: string): boolean {
  if (key === 'appointmentdate') return parseChatDate(value).isValid();
  if (key === 'appointmenttime') return dayTimes.includes(value);
  const itemFilter = findItemFilter(key);
  return !itemFilter || !!findListItem(itemFilter.filterName, value);
}

export function parseCriteria(criteria: Record<string, string>): SearchCriterion[] {
  const filledCriteria = Object.entries(criteria).filter(([, value]) => value.trim());
  return filledCriteria.map(([key, value]) => ({ key, value, valid: filterValueIsValid(key, value.toLowerCase()) }));
}

const weekdaysFromMonday = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];

/** Converts texts such as "tomorrow" or "next friday" to a date. Returns '' for any other text. */
export function clarifyDate(text: string, today = getPhilippineToday()): string {
  // `day()` counts from Sunday (0), but here, the week starts on Monday.
  const isSunday = today.day() === 0;
  const daysSinceMonday = isSunday ? 6 : today.day() - 1;
  const daysUntilNextMonday = 7 - daysSinceMonday;
  const daysAheadByText = new Map<string, number>([
    ['today', 0],
    ['tomorrow', 1],
    ['next week', 7],
    // "Next friday" is the Friday of the next week, which starts on Monday.
    ...weekdaysFromMonday.map(
      (weekday, daysAfterMonday) => [`next ${weekday}`, daysUntilNextMonday + daysAfterMonday] as const,
    ),
  ]);
  const daysAhead = daysAheadByText.get(text.toLowerCase());
  return daysAhead === undefined ? '' : today.add(daysAhead, 'day').format(chatDateFormat);
}

/**
 * If `criteria` contains no specialty, uses the specialty of the previous search. Keeps no other filters of that
 * search.
 */
export function createSearchFilters(criteria: SearchCriterion[], previousFilters?: BookingFilters): BookingFilters {
  const filters: BookingFilters = { specializations: previousFilters?.specializations, limit: maxSearchResults };
  for (const { key, value } of criteria) {
    if (key === 'appointmentdate') {
      const date = parseChatDate(value);
      if (date.isValid()) filters.date = date.format(calendarDateFormat);
    } else if (key === 'appointmenttime') {
      filters.time = [value.toLowerCase()];
    } else {
      // The value is the name of a list item, such as a specialty or a hospital. Unknown criteria are ignored.
      const filterName = findItemFilter(key)?.filterName;
      const listItem = filterName && findListItem(filterName, value);
      if (listItem) filters[filterName] = [listItem];
    }
  }
  return filters;
}

type SearchKey = { specialty?: string; location?: string; hospitalname?: string; hmo?: string };

function getFirstItemId([item]: (ReferenceItem | string)[] = []): string | undefined {
  if (typeof item !== 'object') return item;
  return item.uri ?? item.name;
}

export const createSearchKey = ({ specializations, locations, hospitals, hmos }: BookingFilters): SearchKey => ({
  specialty: getFirstItemId(specializations),
  location: getFirstItemId(locations),
  hospitalname: getFirstItemId(hospitals),
  hmo: getFirstItemId(hmos),
});

/**
 * Creates the id under which the store saves the filters and the doctors of a search. The id doesn't contain the date
 * and the time. If only these differ, the new search therefore replaces the saved doctors of the earlier one.
 */
export const idMaker = ({ specialty, location, hospitalname, hmo }: SearchKey): string =>
  [specialty, location, hospitalname, hmo].join('_');
