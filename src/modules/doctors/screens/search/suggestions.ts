import { store } from '@/core/store/store';
import { normalizeText } from '@/core/text';
import { REFERENCE_DATA_INDICES, type ReferenceListId } from '@/modules/directory/constants';
import { bookingUserMaker } from '@/modules/directory/doctorTexts';
import { DEFAULT_FILTER } from '@/modules/directory/filters';
import { createFilters } from '@/modules/directory/pages/createFilters';
import type { BookingFilters, DirectoryDoctor, ReferenceItem, SuggestionCategory } from '@/modules/directory/types';

const { DOCTORS, HMOS, SERVICES, SPECIALIZATION, SPECIALIZATION_CATEGORIES } = REFERENCE_DATA_INDICES;
const categories: string[] = Object.values(REFERENCE_DATA_INDICES);

/** A suggestion below the search field. The category "default" searches for doctors by the typed name. */
export type Suggestion = { category: ReferenceListId | 'default'; name: string; doctor?: DirectoryDoctor };

/** The last suggestion, which searches for the typed text. The screen sets `name` to the typed text. */
const nameSuggestion: Suggestion = { category: 'default', name: '' };

/** Converts the response of the directory to suggestions. Skips categories that the app doesn't know. */
export function createSuggestions(matchesByCategory: SuggestionCategory[]): Suggestion[] {
  const suggestions = matchesByCategory
    .filter(({ category }) => categories.includes(category))
    .flatMap(({ category, values }) => values.map((value) => createSuggestion(category as ReferenceListId, value)));
  return [...suggestions, nameSuggestion];
}

function createSuggestion(category: ReferenceListId, value: string | DirectoryDoctor): Suggestion {
  if (typeof value === 'string') return { category, name: value, doctor: undefined };
  const shouldAddDr = false;
  const { name } = bookingUserMaker(value, shouldAddDr);
  return { category, name, doctor: category === DOCTORS ? value : undefined };
}

/** Returns the suggestions to show until the directory has responded. */
export function grabDefaultSuggestions(specializations: ReferenceItem[], searchText = ''): Suggestion[] {
  const normalizedSearchText = normalizeText(searchText);
  const matchingSpecialties = specializations.filter(({ name }) => normalizeText(name).includes(normalizedSearchText));
  return [...matchingSpecialties.map(({ name }) => ({ category: SPECIALIZATION, name })), nameSuggestion];
}

/** Creates the search filters of a suggestion. */
export function formatSuggestedSearch({ category, name, doctor }: Suggestion): BookingFilters {
  const nameFilters: BookingFilters = name ? { ...DEFAULT_FILTER, name } : { ...DEFAULT_FILTER };
  if (category === 'default') return nameFilters;
  if (category === DOCTORS) {
    const usertag = doctor?.usertag;
    return usertag ? { ...nameFilters, usertag } : nameFilters;
  }

  const listItems = Object.values<ReferenceItem>(store.getState().Booking[category]);
  const storedItem = listItems.find((item) => item.name === name);
  if (storedItem) return createFilters(storedItem, category);
  // The filter for services needs an id, which only stored items have. So search for the service by name.
  return category === SERVICES ? nameFilters : createFilters({ name }, category);
}

/** Whether the search results show the suggestion in a filter button instead of the search bar. */
export const isShownInFilterButton = ({ category }: Suggestion) =>
  category === SPECIALIZATION || category === HMOS || category === SPECIALIZATION_CATEGORIES;
