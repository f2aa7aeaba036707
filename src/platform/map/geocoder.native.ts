import { reverseGeocodeAsync } from 'expo-location';

import { type AddressRequest, fetchAddresses, type GeocoderResult } from './placeService';
import { rejectAfter } from './rejectAfter';

const geocoderTimeoutMs = 5000;

/** Returns the addresses at a point, the nearest one first. */
export async function reverseGeocode(request: AddressRequest): Promise<GeocoderResult[]> {
  const { lat, lng, maxResults } = request;
  const systemGeocoderRequest = reverseGeocodeAsync({ latitude: lat, longitude: lng });
  // Android's geocoder rejects without the permission to read the position. For a place without a name, the geocoder
  // sometimes never responds.
  const addresses = await Promise.race([systemGeocoderRequest, rejectAfter(geocoderTimeoutMs)]).catch(() => undefined);
  if (!addresses) return fetchAddresses(request);
  return addresses.slice(0, maxResults).map(({ formattedAddress, name, district, city, region }) => ({
    formattedAddress: formattedAddress ?? [name, district, city].filter(Boolean).join(', '),
    locality: city ?? undefined,
    adminArea: region ?? undefined,
    // The phone's geocoder returns addresses without positions.
    position: { lat, lng },
  }));
}
