import { dataSharing } from './documents/dataSharing';
import { telemedicine } from './documents/telemedicine';
import type { ConsentDocument } from './types';

type Documents = { default: ConsentDocument; [key: string]: ConsentDocument };

/** What the first consent screen can show; a partner's document stands under the partner's code. */
export const CONSENTS: Documents = { default: telemedicine, variro: dataSharing };

export const CONSENTSV2: Documents = { default: telemedicine };
