import { escapeRegExp, normalizeText } from '@/core/text';

import { finalizeText } from '../items/search';
import type { City } from './cities';

/** The cities that hold any word of the text; those that hold more of them come first. */
export function rankCities(cities: readonly City[], text: string, fields: string[]): City[] {
  const anyWord = new RegExp(normalizeText(text).split(/\s+/).map(withoutHyphens).map(escapeRegExp).join('|'), 'g');
  return cities
    .map((city) => ({
      city,
      score: new Set(withoutHyphens(normalizeText(finalizeText(city, fields))).match(anyWord)).size,
    }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .map(({ city }) => city);
}

/** People write Lapu-Lapu, the table "Lapu Lapu". */
const withoutHyphens = (text: string) => text.replaceAll('-', ' ');
