import { getItemName } from '@/modules/directory/search/searchParams';
import type { BookingFilters } from '@/modules/directory/types';

type FilterItems = BookingFilters['specializations'];

const maxPillTextLength = 40;

export const getItemNames = (filterItems: FilterItems): string[] =>
  Array.isArray(filterItems) ? filterItems.map(getItemName) : [];

/** Returns the names of the selected items for a pill, or '' if no items are selected. Shortens long texts. */
export function formatPillText(filterItems: FilterItems): string {
  const text = getItemNames(filterItems).join(', ');
  return text.length >= maxPillTextLength ? `${text.slice(0, maxPillTextLength)}...` : text;
}
