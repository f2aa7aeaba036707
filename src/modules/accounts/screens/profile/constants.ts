import { toObjectEnum } from '@/core/values';

/** The sections of the profile. The patient edits one section at a time. */
export const FORM_TARGETS = toObjectEnum(['DETAILS', 'MOBILE_NUMBER', 'EMAIL']);

/** The fields in the sections `MOBILE_NUMBER` and `EMAIL`. */
export const EDIT_SINGLE_TARGETS = toObjectEnum(['mobilenumber', 'email']);

export type ProfileSection = keyof typeof FORM_TARGETS;

export const AlreadyTakenMessages: Record<ProfileSection, string> = {
  DETAILS: '',
  MOBILE_NUMBER: 'This mobile number is already taken',
  EMAIL: 'This email address is already taken',
};
