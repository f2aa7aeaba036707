import { createTextFilter } from '@/core/text';

export const getField = (row: unknown, name: string): unknown => (row as Record<string, unknown> | null)?.[name];

/**
 * Returns the text of a row for a search. A row is either a text or an object. The text of an object consists of the
 * given fields.
 */
export function finalizeText(row: unknown, fields: string[]): string {
  if (typeof row !== 'object') return String(row);
  const fieldTexts = fields.map((name) => getField(row, name) || '');
  return fieldTexts.join('');
}

export function searchRows<Row>(rows: readonly Row[], searchText: string, fields: string[]): Row[] {
  const matchesSearch = createTextFilter(searchText);
  return rows.filter((row) => row && matchesSearch(finalizeText(row, fields)));
}
