import { reverseGeocodeAsync } from 'expo-location';

import { type AddressQuestion, type GeocoderResult, lookUpAddresses } from './placeService';
import { rejectAfter } from './rejectAfter';

const patience = 5000;

/** The addresses at a point, the nearest first. */
export async function reverseGeocode(question: AddressQuestion): Promise<GeocoderResult[]> {
  const { lat, lng, maxResults } = question;
  const named = reverseGeocodeAsync({ latitude: lat, longitude: lng });
  // Android's own geocoder serves only an app that may read the position, and may never answer where it knows no name.
  const found = await Promise.race([named, rejectAfter(patience)]).catch(() => undefined);
  if (!found) return lookUpAddresses(question);
  return found.slice(0, maxResults).map(({ formattedAddress, name, district, city, region }) => ({
    formattedAddress: formattedAddress ?? [name, district, city].filter(Boolean).join(', '),
    locality: city ?? undefined,
    adminArea: region ?? undefined,
    position: { lat, lng },
  }));
}
