import { store } from '@/core/store/store';
import { normalizeText } from '@/core/text';
import { REFERENCE_DATA_INDICES, type ReferenceDataIndex } from '@/modules/directory/constants';
import { bookingUserMaker } from '@/modules/directory/doctorTexts';
import { DEFAULT_FILTER } from '@/modules/directory/filters';
import { createFilters } from '@/modules/directory/pages/createFilters';
import type { BookingFilters, DirectoryDoctor, ReferenceItem, SuggestionCategory } from '@/modules/directory/types';

const { DOCTORS, HMOS, SERVICES, SPECIALIZATION, SPECIALIZATION_CATEGORIES } = REFERENCE_DATA_INDICES;
const indices: string[] = Object.values(REFERENCE_DATA_INDICES);

/** The row "default" stands for a search by the typed name. */
export type Suggestion = { category: ReferenceDataIndex | 'default'; name: string; doctor?: DirectoryDoctor };

const byName: Suggestion = { category: 'default', name: '' };

export function matchToSuggestions(matches: SuggestionCategory[]): Suggestion[] {
  const known = matches.filter(({ category }) => indices.includes(category));
  const rows = known.flatMap(({ category, values }) =>
    values.map((value) => ({
      category: category as ReferenceDataIndex,
      name: typeof value === 'string' ? value : bookingUserMaker(value, false).name,
      doctor: category === DOCTORS && typeof value !== 'string' ? value : undefined,
    })),
  );
  return [...rows, byName];
}

/** Without the directory's help: the specialties that hold the text. */
export function grabDefaultSuggestions(specializations: ReferenceItem[], text = ''): Suggestion[] {
  const wanted = normalizeText(text);
  const found = specializations.filter(({ name }) => normalizeText(name).includes(wanted));
  return [...found.map(({ name }) => ({ category: SPECIALIZATION, name })), byName];
}

/** A fresh search for what was picked. Where the lists don't know it, its name does. */
export function formatSuggestedSearch({ category, name, doctor }: Suggestion): BookingFilters {
  const named = { ...DEFAULT_FILTER, ...(name && { name }) };
  if (category === 'default') return named;
  if (category === DOCTORS) return doctor?.usertag ? { ...named, usertag: doctor.usertag } : named;
  const item = Object.values<ReferenceItem>(store.getState().Booking[category]).find((one) => one.name === name);
  // The directory finds services by their id alone.
  return category === SERVICES && !item ? named : createFilters(item ?? { name }, category);
}

/** These show in a pill of the results, and not in their search bar. */
export const hasPill = ({ category }: Suggestion) =>
  category === SPECIALIZATION || category === HMOS || category === SPECIALIZATION_CATEGORIES;
