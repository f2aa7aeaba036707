import type { GeocoderResult, PlaceSuggestion } from '@/platform/map/placeService';

import { httpError } from '../../errorResponses.ts';
import type { Sandbox } from '../../sandbox.ts';
import { createSettings } from '../../settings.ts';
import { allPlaces, fullTextOf, near, type Place, placeCalled, readMapFile, search } from './gazetteer.ts';

const resultOf = (place: Place): GeocoderResult => ({
  formattedAddress: fullTextOf(place),
  locality: place.town ?? place.name,
  adminArea: place.area,
  position: { lat: place.lat, lng: place.lng },
});

/** The place service: suggestions for a text, the addresses at a point, and the map that a browser draws. */
export function places(sandbox: Sandbox) {
  const host = sandbox.host('places');
  host.use(async (call, next) => {
    if (call.req.query('key') !== createSettings(sandbox).placesKey) throw httpError(403, 'Unknown key.');
    await next();
  });

  host.get('/suggestions', (call) => {
    const texts = new Set(search(call.req.query('text') ?? '').map(fullTextOf));
    return call.json([...texts].slice(0, 5).map((fullText): PlaceSuggestion => ({ placeID: fullText, fullText })));
  });
  host.get('/addresses', (call) => {
    const { lat, lng, maxResults = '5' } = call.req.query();
    return call.json(near(Number(lat), Number(lng)).slice(0, Number(maxResults)).map(resultOf));
  });
  host.get('/map/places', (call) =>
    call.json(
      // A far view has room for few names, and takes the first ones.
      [...allPlaces()]
        .sort((a, b) => Number(Boolean(a.town)) - Number(Boolean(b.town)))
        .map(({ name, area, lat, lng }) => [name, area, lat, lng]),
    ),
  );
  host.get('/map/:layer{land|provinces}', (call) =>
    call.body(readMapFile(call.req.param('layer')), 200, { 'Content-Type': 'application/json' }),
  );
}

/** Where a suggested place lies, as the back end tells it. */
export function geocodeSuggestion(text: string) {
  const place = placeCalled(text);
  if (!place) return;
  const { locality, adminArea, position } = resultOf(place);
  return { formatted_address: text, locality, admin_area: adminArea, location: position };
}
