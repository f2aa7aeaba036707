import { dataSharing } from './documents/dataSharing';
import { telemedicine } from './documents/telemedicine';
import type { ConsentDocument } from './types';

type DocumentsByName = { default: ConsentDocument; [name: string]: ConsentDocument };

/** The documents for `ConsentAcknowledge`. A partner's document has the partner's code as its name. */
export const CONSENTS: DocumentsByName = { default: telemedicine, variro: dataSharing };

export const CONSENTSV2: DocumentsByName = { default: telemedicine };
