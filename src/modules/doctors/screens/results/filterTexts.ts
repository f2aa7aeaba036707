import { getItemName } from '@/modules/directory/search/searchParams';
import type { ReferenceItem } from '@/modules/directory/types';

type FilterItems = (ReferenceItem | string)[];

const cutOffLength = 40;

export const getItemNames = (filterItems: FilterItems | undefined): string[] =>
  Array.isArray(filterItems) ? filterItems.map(getItemName) : [];

export function formatButtonText(filterItems: FilterItems | undefined): string {
  const text = getItemNames(filterItems).join(', ');
  return text.length >= cutOffLength ? `${text.slice(0, cutOffLength)}...` : text;
}
