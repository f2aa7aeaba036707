/** Splits a text into words in lower case, without accents and apostrophes. */
function splitIntoWords(text: string): string[] {
  const accentsAndApostrophes = /[\u0300-\u036f’']/g;
  const plainText = text.normalize('NFD').toLowerCase().replace(accentsAndApostrophes, '');
  return plainText.split(/[^a-z0-9]+/).filter(Boolean);
}

/** Converts a name to the form for URLs, such as "family-medicine". */
export const toSlug = (name: string) => splitIntoWords(name).join('-');

/** Removes the ending of words such as "pediatrician" and "surgeon", so that they match "Pediatrics" and "Surgery". */
const removeProfessionEnding = (word: string) => word.replace(/(?<=.{4})(ian|ist|eon)s?$/, '');

/**
 * Whether each word of the search text is the beginning of a word in `texts`. "Cardiologist" also finds "cardiology".
 * Ignores the title "Dr." or "Dra.".
 */
export function matchesSearch(searchText: string, ...texts: string[]): boolean {
  const searchWords = splitIntoWords(searchText).filter((word) => word !== 'dr' && word !== 'dra');
  if (!searchWords.length) return false;
  const wordStarts = searchWords.map(removeProfessionEnding);
  const words = splitIntoWords(texts.join(' '));
  return wordStarts.every((wordStart) => words.some((word) => word.startsWith(wordStart)));
}
