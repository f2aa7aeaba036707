import type { Shaped } from '@/core/replies/shapes';

import type { idDocument, idSet, profile } from './replies';

/** A person whom the account acts for. */
export type PatientProfile = Shaped<typeof profile>;

export type ProfileDetails = Omit<PatientProfile, 'profileid'>;

export type IdDocument = Shaped<typeof idDocument>;

/** A discount ID of a profile: a senior citizen's, or a disability ID with its booklet. */
export type ListedIdSet = Shaped<typeof idSet>;
