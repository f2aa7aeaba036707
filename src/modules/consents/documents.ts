import { dataSharing } from './documents/dataSharing';
import { telemedicine } from './documents/telemedicine';
import type { ConsentDocument } from './types';

type DocumentsByName = { default: ConsentDocument; [name: string]: ConsentDocument };

/**
 * The documents for the first version of the consent screen. A partner's document has the partner's code as its name.
 */
export const CONSENTS: DocumentsByName = { default: telemedicine, variro: dataSharing };

/** The documents for the second version of the consent screen. */
export const CONSENTSV2: DocumentsByName = { default: telemedicine };
