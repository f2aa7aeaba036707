import type { GeocoderResult, PlaceSuggestion } from '@/platform/map/placeService';

import { httpError } from '../../errorResponses.ts';
import type { Sandbox } from '../../sandbox.ts';
import { createSettings } from '../../settings.ts';
import {
  findPlace,
  formatPlace,
  getAllPlaces,
  getNearbyPlaces,
  type Place,
  readMapFile,
  searchPlaces,
} from './placeSearch.ts';

const createGeocoderResult = (place: Place): GeocoderResult => ({
  formattedAddress: formatPlace(place),
  locality: place.town ?? place.name,
  adminArea: place.area,
  position: { lat: place.lat, lng: place.lng },
});

const maxSuggestions = 5;

/**
 * Adds the endpoints of the place service: search suggestions, the addresses at a location, and the data for the map
 * that the app draws when it runs in a browser.
 */
export function placeFeature(sandbox: Sandbox) {
  const routes = sandbox.host('places');
  routes.use(async (context, next) => {
    if (context.req.query('key') !== createSettings(sandbox).placesKey) throw httpError(403, 'Unknown key.');
    await next();
  });

  routes.get('/suggestions', (context) => {
    const matchingPlaces = searchPlaces(context.req.query('text') ?? '');
    const uniqueTexts = [...new Set(matchingPlaces.map(formatPlace))];
    const suggestions = uniqueTexts
      .slice(0, maxSuggestions)
      .map((fullText): PlaceSuggestion => ({ placeID: fullText, fullText }));
    return context.json(suggestions);
  });
  routes.get('/addresses', (context) => {
    const { lat, lng, maxResults = '5' } = context.req.query();
    const nearbyPlaces = getNearbyPlaces(Number(lat), Number(lng));
    return context.json(nearbyPlaces.slice(0, Number(maxResults)).map(createGeocoderResult));
  });
  routes.get('/map/places', (context) => {
    // Only streets and laboratories have a `town`. Put them last, because a zoomed-out map only shows the first places.
    const getSortValue = ({ town }: Place) => (town ? 1 : 0);
    const sortedPlaces = [...getAllPlaces()].sort((a, b) => getSortValue(a) - getSortValue(b));
    return context.json(sortedPlaces.map(({ name, area, lat, lng }) => [name, area, lat, lng]));
  });
  routes.get('/map/:layer{land|provinces}', (context) =>
    context.body(readMapFile(context.req.param('layer')), 200, { 'Content-Type': 'application/json' }),
  );
}

/** Returns the location of a suggested place in the format of the back end. */
export function geocodeSuggestion(suggestionText: string) {
  const place = findPlace(suggestionText);
  if (!place) return undefined;
  const { locality, adminArea, position } = createGeocoderResult(place);
  return { formatted_address: suggestionText, locality, admin_area: adminArea, location: position };
}
