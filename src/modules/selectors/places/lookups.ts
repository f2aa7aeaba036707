import { reverseGeocode } from '@/platform/map/geocoder';
import { type GeocoderResult, suggestPlaces } from '@/platform/map/placeService';
import type { Coordinates } from '@/platform/map/types';

import { geocodeAddress } from './service';
import type { Location } from './types';

/** Most patients live on the island Luzon, so the map service lists places in this area first. */
const preferredArea = { swLat: 12.862146, swLng: 119.111494, neLat: 18.535866, neLng: 124.005942 };

/** Returns the places that match a search text. These suggestions have no coordinates. */
export const getPlaces = (searchText: string) => suggestPlaces({ text: searchText, country: 'PH', ...preferredArea });

/** Returns the addresses at a point, the nearest one first. */
export async function getAddresses({ latitude, longitude }: Coordinates): Promise<Location[]> {
  const geocoderResults = await reverseGeocode({
    lat: latitude,
    lng: longitude,
    maxResults: 5,
    locale: 'en',
    ...preferredArea,
  });
  return geocoderResults.map(mapToLocationShape);
}

export const getCoordinates = (address: string): Promise<Location> => geocodeAddress(address).then(mapToLocationShape);

const mapToLocationShape = ({ formattedAddress, locality, adminArea, position }: GeocoderResult): Location => ({
  address: formattedAddress ?? '',
  city: [locality, adminArea].filter(Boolean).join(', '),
  coordinates: { latitude: position.lat, longitude: position.lng },
});
