import { createOperationRunner } from '@/core/requests/requestProcessor';
import { _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { success } from '@/core/schemas/results';
import { number, objectOf, optional, text } from '@/core/schemas/schema';
import type { GeocoderResult } from '@/platform/map/placeService';

const geocodeResponseSchema = objectOf({
  result: success,
  geocoderesult: objectOf({
    formatted_address: optional(text),
    locality: optional(text),
    admin_area: optional(text),
    location: objectOf({ lat: number, lng: number }),
  }),
});

const run = createOperationRunner('AddressBookService');

/** Where a typed address lies, in the form that the phone's own geocoder gives. */
export const geocodeAddress = (address: string): Promise<GeocoderResult> =>
  run('geocodeAddress', async () => {
    const reply = await _post('/addressbook/geocode', undefined, { address }, { timeoutSeconds: 30 });
    const { formatted_address, locality, admin_area, location } = parseAs(geocodeResponseSchema)(reply).geocoderesult;
    return { formattedAddress: formatted_address, locality, adminArea: admin_area, position: location };
  });
