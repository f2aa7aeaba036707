import { folded } from '@/core/text';

export const wordsOf = (text: string) => folded(text).split(/\s+/).filter(Boolean);

export const fieldOf = (row: unknown, name: string): unknown => (row as Record<string, unknown> | null)?.[name];

/** What a row is searched by. */
export const finalizeText = (row: unknown, fields: string[]) =>
  folded(typeof row === 'object' ? fields.map((name) => fieldOf(row, name) || '').join('') : String(row));

/** The rows that hold the first word of the text, or all the rest of it. */
export function searchRows<Row>(rows: readonly Row[], text: string, fields: string[]): Row[] {
  const [first = '', ...rest] = wordsOf(text);
  const wanted = rest.length ? [first, rest.join(' ')] : [first];
  return rows.filter((row) => {
    const own = finalizeText(row, fields);
    return row && wanted.some((part) => own.includes(part));
  });
}
