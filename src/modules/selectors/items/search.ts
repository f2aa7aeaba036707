import { createTextFilter } from '@/core/text';

export const fieldOf = (row: unknown, name: string): unknown => (row as Record<string, unknown> | null)?.[name];

/** What a row is searched by. */
export const finalizeText = (row: unknown, fields: string[]) =>
  typeof row === 'object' ? fields.map((name) => fieldOf(row, name) || '').join('') : String(row);

/** The rows that hold the first word of the text, or all the rest of it. */
export function searchRows<Row>(rows: readonly Row[], text: string, fields: string[]): Row[] {
  const fits = createTextFilter(text);
  return rows.filter((row) => row && fits(finalizeText(row, fields)));
}
