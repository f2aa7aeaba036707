import { reverseGeocodeAsync } from 'expo-location';

import { type AddressQuestion, type GeocoderResult, lookUpAddresses } from './placeService';

/** The addresses at a point, the nearest first. */
export async function addressesAt(question: AddressQuestion): Promise<GeocoderResult[]> {
  const { lat, lng, maxResults } = question;
  // Android's own geocoder serves only an app that may read the position.
  const found = await reverseGeocodeAsync({ latitude: lat, longitude: lng }).catch(() => undefined);
  if (!found) return lookUpAddresses(question);
  return found.slice(0, maxResults).map(({ formattedAddress, name, district, city, region }) => ({
    formattedAddress: formattedAddress ?? [name, district, city].filter(Boolean).join(', '),
    locality: city ?? undefined,
    adminArea: region ?? undefined,
    position: { lat, lng },
  }));
}
