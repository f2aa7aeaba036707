import axios from 'axios';

import { settings } from '@/core/config';
import { parseWith } from '@/core/schemas/parseAs';
import { type Infer, id, listOf, number, objectOf, optional, type Schema, text } from '@/core/schemas/schema';

const client = axios.create({ baseURL: settings.placesURL, timeout: 10_000, params: { key: settings.placesKey } });

/** The licenses of the data require this text wherever the data is shown. */
export const attribution = '© OpenStreetMap, GeoNames';

const placeSuggestionSchema = objectOf({ placeID: id, fullText: text, address: optional(text) });

const geocoderResultSchema = objectOf({
  formattedAddress: optional(text),
  locality: optional(text),
  adminArea: optional(text),
  position: objectOf({ lat: number, lng: number }),
});

export type PlaceSuggestion = Infer<typeof placeSuggestionSchema>;
export type GeocoderResult = Infer<typeof geocoderResultSchema>;

/** The southwest and northeast corners of an area. Results in this area come first. */
type PreferredArea = Record<'swLat' | 'swLng' | 'neLat' | 'neLng', number>;

type SuggestionRequest = PreferredArea & { text: string; country: string };
export type AddressRequest = PreferredArea & { lat: number; lng: number; maxResults: number; locale: string };

export const suggestPlaces = (request: SuggestionRequest) =>
  fetchList({ path: 'suggestions', params: request, itemSchema: placeSuggestionSchema });

export const fetchAddresses = (request: AddressRequest) =>
  fetchList({ path: 'addresses', params: request, itemSchema: geocoderResultSchema });

/** Fetches a layer for the map that the app draws in browsers. Phones have a map of their own. */
export async function fetchMapLayer<Layer>(name: 'land' | 'provinces' | 'places'): Promise<Layer> {
  const { data: layer } = await client.get<Layer>(`map/${name}`);
  return layer;
}

type ListRequest<Item> = { path: string; params: object; itemSchema: Schema<Item> };

async function fetchList<Item>({ path, params, itemSchema }: ListRequest<Item>): Promise<Item[]> {
  const response = await client.get(path, { params });
  const items = parseWith(listOf(itemSchema), response.data);
  if (!items) throw new Error('The place service gave no list.');
  return items;
}
