import { escapeRegExp, normalizeText } from '@/core/text';

import { finalizeText } from '../items/search';
import type { City } from './cities';

/** Returns the cities that contain any word of the search text. Cities that contain more of the words come first. */
export function rankCities(cities: readonly City[], searchText: string, fields: string[]): City[] {
  const searchWords = normalizeText(searchText).split(/\s+/);
  // Replace hyphens after the split, so that "lapu-lapu" becomes one search term: "lapu lapu".
  const searchTerms = searchWords.map(replaceHyphens);
  const anyTermPattern = new RegExp(searchTerms.map(escapeRegExp).join('|'), 'g');

  const countFoundTerms = (city: City) => {
    const cityText = replaceHyphens(normalizeText(finalizeText(city, fields)));
    const foundTerms = cityText.match(anyTermPattern) ?? [];
    const uniqueTerms = new Set(foundTerms);
    return uniqueTerms.size;
  };
  return cities
    .map((city) => ({ city, termCount: countFoundTerms(city) }))
    .filter(({ termCount }) => termCount > 0)
    .sort((a, b) => b.termCount - a.termCount)
    .map(({ city }) => city);
}

const replaceHyphens = (text: string) => text.replaceAll('-', ' ');
