import { createTextFilter } from '@/core/text';

export const getField = (row: unknown, name: string): unknown => (row as Record<string, unknown> | null)?.[name];

/**
 * Returns the text of a row for a search. A row is either a text or an object. The text of an object consists of the
 * given fields.
 */
export const finalizeText = (row: unknown, fields: string[]) =>
  typeof row === 'object' ? fields.map((name) => getField(row, name) || '').join('') : String(row);

/** Searches the given fields. For "san juan city", returns the rows that contain "san" or "juan city". */
export function searchRows<Row>(rows: readonly Row[], searchText: string, fields: string[]): Row[] {
  const matchesSearch = createTextFilter(searchText);
  return rows.filter((row) => row && matchesSearch(finalizeText(row, fields)));
}
