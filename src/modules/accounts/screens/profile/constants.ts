import { toObjectEnum } from '@/core/values';

/** The sections of the account, each changed by itself. */
export const FORM_TARGETS = toObjectEnum(['DETAILS', 'MOBILE_NUMBER', 'EMAIL']);

/** What the sections with a single value hold. */
export const EDIT_SINGLE_TARGETS = toObjectEnum(['mobilenumber', 'email']);

export type Section = keyof typeof FORM_TARGETS;

export const AlreadyTakenMessages: Record<Section, string> = {
  DETAILS: '',
  MOBILE_NUMBER: 'This mobile number is already taken',
  EMAIL: 'This email address is already taken',
};
