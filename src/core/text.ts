/** Escapes special characters, so that a text can be part of a regular expression. */
export const escapeRegExp = (text: string): string => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/** Converts "ana MARIE santos-cruz" to "Ana Marie Santos-cruz". */
export const toTitleCase = (text: string): string =>
  text.replace(/[\p{L}\d_]\S*/gu, (word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase());

/** Converts " Ana  Marie" to "Ana Marie". */
export const collapseSpaces = (text: string): string => text.replace(/\s{2,}/g, ' ').trim();

export const tokenStringPluralization = (count: number): string => (count === 1 ? 'profile' : 'profiles');

/** Joins the parts of a name: ["Ana", "", " Cruz "] becomes "Ana Cruz". */
export function namesCombiner(names: readonly (string | null | undefined)[]): string {
  const trimmedNames = names.map((name) => name?.trim());
  return trimmedNames.filter(Boolean).join(' ');
}

export const namesCombinerArgs = (...names: (string | null | undefined)[]): string => namesCombiner(names);

/** Removes accents and upper case, so that typed names can be compared: "Parañaque " becomes "paranaque". */
export function normalizeText(text: string): string {
  const lowerCaseText = text.trim().toLowerCase();
  // "NFD" separates the letters from their accents.
  return lowerCaseText.normalize('NFD').replace(/[\u0300-\u036f]/g, '');
}

/**
 * Creates the filter for a search field. For "Ana dela Cruz", a text matches if it contains "ana" or "dela cruz". So
 * "Dr. Cruz" matches every text that contains "dr.".
 */
export function createTextFilter(searchText = ''): (text: string) => boolean {
  const [firstWord = '', ...otherWords] = normalizeText(searchText).split(/\s+/);
  const searchTerms = otherWords.length ? [firstWord, otherWords.join(' ')] : [firstWord];
  return (text) => {
    const normalizedText = normalizeText(text);
    return searchTerms.some((term) => normalizedText.includes(term));
  };
}

export const withNonBreakingSpaces = (text: string): string => text.replaceAll(' ', '\u00a0');

/** Converts 5 to "05". */
export const twoDigits = (value: number): string => String(Math.floor(value)).padStart(2, '0');
