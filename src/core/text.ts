/** Makes typed text safe to stand in a search pattern. */
export const escapeRegExp = (text: string): string => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/** "ana MARIE santos-cruz" as "Ana Marie Santos-cruz". */
export const toTitleCase = (text: string): string =>
  text.replace(/[\p{L}\d_]\S*/gu, (word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase());

/** " Ana  Marie" as "Ana Marie". */
export const collapseSpaces = (text: string): string => text.replace(/\s{2,}/g, ' ').trim();

export const tokenStringPluralization = (count: number): string => (count === 1 ? 'profile' : 'profiles');

/** "Ana", "" and " Cruz " as "Ana Cruz". */
export const namesCombiner = (names: readonly (string | null | undefined)[]): string =>
  names
    .map((name) => name?.trim())
    .filter(Boolean)
    .join(' ');

export const namesCombinerArgs = (...names: (string | null | undefined)[]): string => namesCombiner(names);

/** For comparing names as people type them: "Parañaque " as "paranaque". */
export const normalizeText = (text: string): string =>
  text
    .trim()
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '');

/** Tells which texts a list's search field finds: those with the first word, or else with all that follows it. */
export function createTextFilter(typed = ''): (text: string) => boolean {
  const [first = '', ...rest] = normalizeText(typed).split(/\s+/);
  const wanted = rest.length ? [first, rest.join(' ')] : [first];
  return (text) => {
    const own = normalizeText(text);
    return wanted.some((part) => own.includes(part));
  };
}

/** The same words, which a line's end doesn't part. */
export const withNonBreakingSpaces = (text: string): string => text.replaceAll(' ', '\u00a0');

export const twoDigits = (value: number): string => String(Math.floor(value)).padStart(2, '0');
