import { readFileSync } from 'node:fs';

import { laboratoryBranches } from '../../samples/partners.ts';

/** A street, a branch of the laboratory, a city or a town. `town` is the city or town of a street or branch. */
export type Place = { name: string; town?: string; area: string; lat: number; lng: number };

export const readMapFile = (name: string) =>
  readFileSync(new URL(`../../samples/map/${name}.json`, import.meta.url), 'utf8');

/** Sample streets at approximate locations, because the map data contains no streets. */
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

let cachedPlaces: Place[] | undefined;

/** Returns all places: first the streets, then the laboratory's branches, then the cities, then the smaller towns. */
export function getAllPlaces(): Place[] {
  cachedPlaces ??= loadPlaces();
  return cachedPlaces;
}

function loadPlaces(): Place[] {
  const townRows = JSON.parse(readMapFile('places')) as [string, string, number, number][];
  // Sort cities before smaller towns, because the map only shows the first names if it lacks room for all.
  const towns = townRows
    .map(([name, area, lat, lng]) => ({ name, area, lat, lng }))
    .sort((a, b) => Number(isCity(b)) - Number(isCity(a)));
  const streetsWithLaboratory = laboratoryBranches.map(({ address, region, province, latitude, longitude }) => {
    const [streetAddress = '', town] = address.split(', ');
    const isInCapitalRegion = region.includes('NCR');
    const area = isInCapitalRegion ? 'Metro Manila' : province;
    return { name: streetAddress, town, area, lat: latitude, lng: longitude };
  });
  const streetsInCapital = streets.map(([name, town, lat, lng]) => ({ name, town, area: 'Metro Manila', lat, lng }));
  return [...streetsInCapital, ...streetsWithLaboratory, ...towns];
}

const isCity = ({ name }: Place) => /\bCity\b|^Manila$/.test(name);

/** Joins the names of a place with commas, without duplicates. */
export function formatPlace({ name, town, area }: Place): string {
  const uniqueNames = new Set([name, town, area, 'Philippines']);
  return [...uniqueNames].filter(Boolean).join(', ');
}

export const findPlace = (formattedPlace: string) =>
  getAllPlaces().find((place) => formatPlace(place) === formattedPlace);

const ignoredWords = new Set(['city', 'of', 'street', 'st', 'avenue', 'ave', 'road', 'barangay', 'philippines']);

/** Returns the words of a text, without words such as "street" that occur in the names of many places. */
function getSearchWords(text = ''): string[] {
  const plainText = text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
  const words: string[] = plainText.match(/\w+/g) ?? [];
  return words.filter((word) => !ignoredWords.has(word));
}

const scores = { wordInName: 3, wordInArea: 2, startOfWordInName: 1.5 };

/**
 * Returns how well the place matches the search words. The score is a little lower if the name contains many other
 * words.
 */
function getScore({ name, town, area }: Place, searchWords: string[]): number {
  const nameWords = getSearchWords(name);
  const areaWords = getSearchWords(`${town ?? ''} ${area}`);
  const getWordScore = (searchWord: string): number => {
    if (nameWords.includes(searchWord)) return scores.wordInName;
    if (nameWords.some((nameWord) => nameWord.startsWith(searchWord))) return scores.startOfWordInName;
    return areaWords.includes(searchWord) ? scores.wordInArea : 0;
  };
  const otherWords = nameWords.filter((nameWord) => !searchWords.includes(nameWord));
  const totalScore = searchWords.reduce((sum, searchWord) => sum + getWordScore(searchWord), 0);
  return totalScore - otherWords.length / 10;
}

/** Finds places by name, best match first. */
export function searchPlaces(searchText: string): Place[] {
  const searchWords = [...new Set(getSearchWords(searchText))];
  return getAllPlaces()
    .map((place) => ({ place, score: getScore(place, searchWords) }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .map(({ place }) => place);
}

const maxDistanceDegrees = 0.25;

/** Returns the places near a location, nearest first. Returns an empty list for a location far out at sea. */
export const getNearbyPlaces = (lat: number, lng: number): Place[] =>
  getAllPlaces()
    .map((place) => ({ place, distance: Math.hypot(place.lat - lat, place.lng - lng) }))
    .filter(({ distance }) => distance < maxDistanceDegrees)
    .sort((a, b) => a.distance - b.distance)
    .map(({ place }) => place);
