export const ScreenNames = { ArchivedMergedTokens: 'Flow__Notices/ArchivedMergedTokens' } as const;

/** What can be wrong with a doctor's link or code that the patient has typed. */
export const ManualVerificationErrorTypes = {
  INVALID_LINK: -1,
  DOCTOR_LINK: -2,
  WRONG_START: -3,
  TOO_LONG: -4,
  DOCTOR_CODE: -5,
  NO_TOKEN: -6,
  NO_CODE: -7,
  UNKNOWN: -9,
} as const;

export type ManualVerificationErrorType =
  (typeof ManualVerificationErrorTypes)[keyof typeof ManualVerificationErrorTypes];
