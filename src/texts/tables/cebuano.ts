/*
 * Cebuano wording for the HMODirect texts. Because of the type annotation, importers see just a
 * `TextTable`, not these particular keys.
 */
import type { TextTable } from '../TextTable';

export const cebuano: TextTable = {
  HMODirect_Booking_1: 'Magbook ka para kay kinsa...',
  HMODirect_Selection_1: 'Unsang medical care ang imong gipangita karon?',
  HMODirect_Selection_2: 'Pasayloa, walay mga serbisyo nga anaa kanimo sa pagkakaron.',
  HMODirect_Selection_UnavailableHeader: 'Dili magamit karon',
};
