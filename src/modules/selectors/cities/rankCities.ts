import { escapeRegExp, normalizeText } from '@/core/text';

import { finalizeText } from '../items/search';
import type { City } from './cities';

/** Returns the cities that contain any word of the search text. Cities that contain more of the words come first. */
export function rankCities(cities: readonly City[], searchText: string, fields: string[]): City[] {
  const searchWords = normalizeText(searchText).split(/\s+/).map(removeHyphens);
  const anyWordPattern = new RegExp(searchWords.map(escapeRegExp).join('|'), 'g');

  const countMatchingWords = (city: City) => {
    const cityText = removeHyphens(normalizeText(finalizeText(city, fields)));
    const matches = cityText.match(anyWordPattern) ?? [];
    // Count a repeated word only once.
    const matchingWords = new Set(matches);
    return matchingWords.size;
  };
  return cities
    .map((city) => ({ city, wordCount: countMatchingWords(city) }))
    .filter(({ wordCount }) => wordCount > 0)
    .sort((a, b) => b.wordCount - a.wordCount)
    .map(({ city }) => city);
}

/** A patient can type "Lapu-Lapu", but the name in the list is "Lapu Lapu". */
const removeHyphens = (text: string) => text.replaceAll('-', ' ');
