import { type AddressRequest, fetchAddresses } from './placeService';

/** Returns the addresses at a point, the nearest one first. */
export const reverseGeocode = (request: AddressRequest) => fetchAddresses(request);
