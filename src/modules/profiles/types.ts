import type { Infer } from '@/core/schemas/schema';

import type { idDocumentSchema, idSetSchema, profileSchema } from './schemas';

/** A person whom the account acts for. */
export type PatientProfile = Infer<typeof profileSchema>;

export type ProfileDetails = Omit<PatientProfile, 'profileid'>;

export type IdDocument = Infer<typeof idDocumentSchema>;

/** A discount ID of a profile: a senior citizen's, or a disability ID with its booklet. */
export type ListedIdSet = Infer<typeof idSetSchema>;
