import { getItemName } from '@/modules/directory/search/searchParams';
import type { BookingFilters } from '@/modules/directory/types';

type Items = BookingFilters['specializations'];

const longest = 40;

export const namesIn = (items: Items): string[] => (Array.isArray(items) ? items.map(getItemName) : []);

export function pillText(items: Items): string {
  const text = namesIn(items).join(', ');
  return text.length >= longest ? `${text.slice(0, longest)}...` : text;
}
