import { type AddressQuestion, lookUpAddresses } from './placeService';

/** The addresses at a point, the nearest first. */
export const addressesAt = (question: AddressQuestion) => lookUpAddresses(question);
