import axios from 'axios';

import { settings } from '@/core/config';
import { parseWith } from '@/core/schemas/parseAs';
import { type Infer, id, listOf, number, objectOf, optional, type Schema, text } from '@/core/schemas/schema';

const client = axios.create({ baseURL: settings.placesURL, timeout: 10_000, params: { key: settings.placesKey } });

/** The licences of the service's data ask for it wherever they are shown. */
export const attribution = '© OpenStreetMap, GeoNames';

const suggestion = objectOf({ placeID: id, fullText: text, address: optional(text) });

const result = objectOf({
  formattedAddress: optional(text),
  locality: optional(text),
  adminArea: optional(text),
  position: objectOf({ lat: number, lng: number }),
});

export type PlaceSuggestion = Infer<typeof suggestion>;
export type GeocoderResult = Infer<typeof result>;

/** Places within it are preferred. */
type Area = Record<'swLat' | 'swLng' | 'neLat' | 'neLng', number>;
export type AddressQuestion = Area & { lat: number; lng: number; maxResults: number; locale: string };

export const suggestPlaces = (question: Area & { text: string; country: string }) =>
  ask('suggestions', question, listOf(suggestion));

export const lookUpAddresses = (question: AddressQuestion) => ask('addresses', question, listOf(result));

/** One layer of the map that a browser draws. */
export const getMapLayer = async <Layer>(name: 'land' | 'provinces' | 'places') =>
  (await client.get<Layer>(`map/${name}`)).data;

async function ask<Value>(path: string, params: object, shape: Schema<Value>): Promise<Value> {
  const value = parseWith(shape, (await client.get(path, { params })).data);
  if (!value) throw new Error('The place service gave no list.');
  return value;
}
