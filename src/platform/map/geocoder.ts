import { type AddressQuestion, lookUpAddresses } from './placeService';

/** The addresses at a point, the nearest first. */
export const reverseGeocode = (question: AddressQuestion) => lookUpAddresses(question);
