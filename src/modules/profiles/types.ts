import type { Infer } from '@/core/schemas/schema';

import type { idPhotoSchema, idSetSchema, profileSchema } from './schemas';

/** A person for whom the account is used, such as the patient or a family member. */
export type PatientProfile = Infer<typeof profileSchema>;

export type ProfileDetails = Omit<PatientProfile, 'profileid'>;

export type IDPhoto = Infer<typeof idPhotoSchema>;

/**
 * The photos of a profile's discount ID. `idtype` is "sc" for senior citizens and "pwd" for people with a disability.
 */
export type ListedIDSet = Infer<typeof idSetSchema>;
