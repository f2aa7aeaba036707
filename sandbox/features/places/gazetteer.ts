/*
 * Builds one list of places from sample streets, laboratory branches and a map file, and finds
 * places in it by exact text, by typed words or by distance. The lookups all start from
 * `allPlaces`, which loads the list at its first call and then returns the same array. Callers
 * must therefore not sort or change that array in place.
 */
import { readFileSync } from 'node:fs';

import { laboratoryBranches } from '../../samples/partners.ts';

export type Place = { name: string; town?: string; area: string; lat: number; lng: number };

/**
 * The path is resolved from this module and not from the working directory. The name comes without
 * its extension, and a missing file throws.
 */
export const readMapFile = (name: string) =>
  readFileSync(new URL(`../../samples/map/${name}.json`, import.meta.url), 'utf8');

/** The open data has no streets. These lie roughly where their names say. */
const streets: [name: string, town: string, lat: number, lng: number][] = [
  ['14 Sampaguita Street', 'Quezon City', 14.6282, 121.037],
  ['Kamuning Road', 'Quezon City', 14.6291, 121.0408],
  ['Tomas Morato Avenue', 'Quezon City', 14.6318, 121.0343],
  ['Katipunan Avenue', 'Quezon City', 14.6394, 121.0745],
  ['Commonwealth Avenue', 'Quezon City', 14.6672, 121.0738],
  ['Legazpi Street', 'Makati City', 14.5535, 121.0185],
  ['Paseo de Roxas', 'Makati City', 14.5576, 121.0236],
  ['Rizal Avenue', 'Manila', 14.6042, 120.9818],
  ['Quezon Boulevard', 'Manila', 14.6012, 120.9846],
  ['Carlos Palanca Street', 'Manila', 14.5968, 120.9838],
  ['España Boulevard', 'Manila', 14.6091, 120.9925],
  ['Roxas Boulevard', 'Manila', 14.5721, 120.9812],
  ['Ortigas Avenue', 'Pasig City', 14.5891, 121.0641],
  ['Shaw Boulevard', 'Mandaluyong City', 14.5826, 121.0511],
  ['McKinley Parkway', 'Taguig', 14.5466, 121.0532],
];

let known: Place[] | undefined;

/** Streets first, then cities, then the smaller places. */
export function allPlaces(): Place[] {
  if (known) return known;
  // The subtraction gives -1 when only `a` is a city, which puts it first. The sort is stable, so
  // places within each group keep the order of the file.
  const towns = (JSON.parse(readMapFile('places')) as [string, string, number, number][])
    .map(([name, area, lat, lng]) => ({ name, area, lat, lng }))
    .sort((a, b) => Number(isCity(b)) - Number(isCity(a)));
  const branches = laboratoryBranches.map(({ address, region, province, latitude, longitude }) => {
    // Only the first two parts of the address are used: the street and the town. An address
    // without a comma leaves `town` undefined.
    const [name = '', town] = address.split(', ');
    return { name, town, area: region.includes('NCR') ? 'Metro Manila' : province, lat: latitude, lng: longitude };
  });
  const inCapital = streets.map(([name, town, lat, lng]) => ({ name, town, area: 'Metro Manila', lat, lng }));
  known = [...inCapital, ...branches, ...towns];
  return known;
}

/**
 * Manila is matched separately, because its name lacks the word "City". The anchors keep out
 * longer names that merely contain it.
 */
const isCity = ({ name }: Place) => /\bCity\b|^Manila$/.test(name);

/**
 * Gives, for example, "Rizal Avenue, Manila, Metro Manila, Philippines". The set drops a name that
 * equals another, and the filter drops a missing town.
 */
export const fullTextOf = ({ name, town, area }: Place) =>
  [...new Set([name, town, area, 'Philippines'])].filter(Boolean).join(', ');

/**
 * Matches only text exactly as `fullTextOf` writes it. If two places share that text, the first in
 * the list wins.
 */
export const placeCalled = (fullText: string) => allPlaces().find((place) => fullTextOf(place) === fullText);

const fillers = new Set(['city', 'of', 'street', 'st', 'avenue', 'ave', 'road', 'barangay', 'philippines']);

/**
 * NFD splits "ñ" into "n" and a combining mark, which is then removed, so "España" becomes
 * "espana". Otherwise `\w` would break the word at the "ñ".
 */
const wordsOf = (text = '') =>
  (text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase().match(/\w+/g) ?? []).filter((word) => !fillers.has(word));

/** The places that hold most of the words, where a whole word counts more than a begun one. */
export function search(text: string): Place[] {
  // Repeated words count once. If only filler words were typed, no place scores above zero and the
  // result is empty.
  const typed = [...new Set(wordsOf(text))];
  // For "quezon boul", Quezon Boulevard in Manila gets 3 + 1.5, minus 0.1 for the unasked
  // "boulevard", which makes 4.4. Commonwealth Avenue in Quezon City gets 2 for its town, minus
  // 0.1, which makes 1.9.
  const scoreOf = ({ name, town, area }: Place) => {
    const own = wordsOf(name);
    const around = wordsOf(`${town ?? ''} ${area}`);
    const found = typed.map((word): number => {
      if (own.includes(word)) return 3;
      if (own.some((each) => each.startsWith(word))) return 1.5;
      return around.includes(word) ? 2 : 0;
    });
    const unasked = own.filter((word) => !typed.includes(word)).length;
    return found.reduce((sum, points) => sum + points, 0) - unasked / 10;
  };
  return allPlaces()
    .map((place) => ({ place, score: scoreOf(place) }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .map(({ place }) => place);
}

/** The nearest first; none far out at sea. */
export const near = (lat: number, lng: number): Place[] =>
  allPlaces()
    .map((place) => ({ place, degrees: Math.hypot(place.lat - lat, place.lng - lng) }))
    .filter(({ degrees }) => degrees < 0.25)
    .sort((a, b) => a.degrees - b.degrees)
    .map(({ place }) => place);
