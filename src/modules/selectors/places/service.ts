/*
 * Asks the backend for the coordinates of an address and converts the answer to a
 * `GeocoderResult`, so that `getCoordinates` can map it with the same function as the results of
 * `reverseGeocode`.
 */
import { createOperationRunner } from '@/core/requests/requestProcessor';
import { _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { success } from '@/core/schemas/results';
import { number, objectOf, optional, text } from '@/core/schemas/schema';
import type { GeocoderResult } from '@/platform/map/placeService';

/**
 * The texts may be missing, because `mapToLocationShape` replaces or skips them. The coordinates
 * are required, because without them the map has no point to open at.
 */
const geocodeResponseSchema = objectOf({
  result: success,
  geocoderesult: objectOf({
    formatted_address: optional(text),
    locality: optional(text),
    admin_area: optional(text),
    location: objectOf({ lat: number, lng: number }),
  }),
});

const withErrorReport = createOperationRunner('AddressBookService');

/** Finds the location of an address. The result has the same format as a result of the phone's geocoder. */
export const geocodeAddress = (address: string): Promise<GeocoderResult> =>
  withErrorReport('geocodeAddress', async () => {
    const response = await _post('/addressbook/geocode', undefined, { address }, { timeoutSeconds: 30 });
    const { geocoderesult } = parseAs(geocodeResponseSchema)(response);
    return {
      formattedAddress: geocoderesult.formatted_address,
      locality: geocoderesult.locality,
      adminArea: geocoderesult.admin_area,
      position: geocoderesult.location,
    };
  });
