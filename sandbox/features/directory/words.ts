/** The words of a text, without case or accents. */
const wordsOf = (text: string): string[] =>
  text
    .normalize('NFD')
    .toLowerCase()
    .replace(/[\u0300-\u036f’']/g, '')
    .split(/[^a-z0-9]+/)
    .filter(Boolean);

export const slugOf = (name: string) => wordsOf(name).join('-');

/** Patients also type "pediatrician", "cardiologists" or "surgeon" for the specialty. */
const withoutTrade = (word: string) => word.replace(/(?<=.{4})(ian|ist|eon)s?$/, '');

/** Whether every typed word begins a word of these texts. A doctor's title counts for nothing. */
export function isFoundIn(typed: string, ...texts: string[]): boolean {
  const wanted = wordsOf(typed)
    .filter((word) => word !== 'dr' && word !== 'dra')
    .map(withoutTrade);
  const words = wordsOf(texts.join(' '));
  return wanted.length > 0 && wanted.every((start) => words.some((word) => word.startsWith(start)));
}
