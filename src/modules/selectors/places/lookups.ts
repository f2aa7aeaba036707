import { addressesAt } from '@/platform/map/geocoder';
import { type GeocoderResult, suggestPlaces } from '@/platform/map/placeService';
import type { Coordinates } from '@/platform/map/types';

import { geocodeAddress } from './service';
import type { Location } from './types';

/** Luzon, where most patients live. */
const searchArea = { swLat: 12.862146, swLng: 119.111494, neLat: 18.535866, neLng: 124.005942 };

export const getPlaces = (text: string) => suggestPlaces({ text, country: 'PH', ...searchArea });

export const getAddresses = ({ latitude, longitude }: Coordinates): Promise<Location[]> =>
  addressesAt({ lat: latitude, lng: longitude, maxResults: 5, locale: 'en', ...searchArea }).then(
    (results) => results.map(mapToLocationShape),
    () => Promise.reject('Failed to get addresses'),
  );

export const getCoordinates = (address: string): Promise<Location[]> =>
  geocodeAddress(address).then(
    (result) => [mapToLocationShape(result)],
    () => Promise.reject('Failed to get coordinates'),
  );

const mapToLocationShape = ({ formattedAddress, locality, adminArea, position }: GeocoderResult): Location => ({
  address: formattedAddress ?? '',
  city: [locality, adminArea].filter(Boolean).join(', '),
  coordinates: { latitude: position.lat, longitude: position.lng },
});
