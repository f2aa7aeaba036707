import { reverseGeocode } from '@/platform/map/geocoder';
import { type GeocoderResult, suggestPlaces } from '@/platform/map/placeService';
import type { Coordinates } from '@/platform/map/types';

import { geocodeAddress } from './service';
import type { Location } from './types';

/** Luzon, where most patients live. */
const searchArea = { swLat: 12.862146, swLng: 119.111494, neLat: 18.535866, neLng: 124.005942 };

export const getPlaces = (text: string) => suggestPlaces({ text, country: 'PH', ...searchArea });

export async function getAddresses({ latitude, longitude }: Coordinates): Promise<Location[]> {
  const found = await reverseGeocode({ lat: latitude, lng: longitude, maxResults: 5, locale: 'en', ...searchArea });
  return found.map(mapToLocationShape);
}

export const getCoordinates = (address: string): Promise<Location> => geocodeAddress(address).then(mapToLocationShape);

const mapToLocationShape = ({ formattedAddress, locality, adminArea, position }: GeocoderResult): Location => ({
  address: formattedAddress ?? '',
  city: [locality, adminArea].filter(Boolean).join(', '),
  coordinates: { latitude: position.lat, longitude: position.lng },
});
