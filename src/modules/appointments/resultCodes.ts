const BookAppointmentResults__Base = {
  SUCCESS: 1,
  PAYMENT_REQUIRED: 5,
  FAILED: -9,
  ALREADY_BOOKED: -1,
  ARCHIVED: -2,
} as const;

/** Only for bookings with a health card (HMO). LOA: the insurer's letter of authorisation. */
export const BookAppointmentResults__HMO = {
  HMO__PENDING: 6,
  HMO__LOA_REJECTION: -4,
  HMO__INVALID_MEMID: -3,
  HMO__LOA_REQUEST_FAILED: -5,
  HMO__DOCTOR_NOT_ACCREDITED: -6,
  HMO__DATE_NOT_IN_RANGE: -7,
  HMO__INVALID_LOA: -8,
} as const;

/** These results are only for bookings of new patients. */
const BookAppointmentsResults__PatientMatch = { PATIENT_MATCH__SUCCESS: 4, PATIENT_MATCH__ERROR: 0 } as const;

export const BookAppointmentResults = {
  ...BookAppointmentResults__Base,
  ...BookAppointmentResults__HMO,
  ...BookAppointmentsResults__PatientMatch,
} as const;

/** The states of the booking screen: the results of `BookAppointmentResults`, and states that only exist in the app. */
export const BookAppointmentsResultStates = {
  __FATAL: -999999,
  DEFAULT: -99999,
  UPDATEREQUIRED: -99991,
  QUERYING: -88888,
  CUSTOM: -1024,
  SUCCESS: 1,
  S_PATIENTEXISTS_VERIFREQUIRED: 2,
  E_PATIENTDOESNTEXIST: 3,
  S_NEWPATIENT: 4,
  PAYMENTREQUIRED: 5,
  NATIVEBOOKING_ERROR: 0,
  ALREADYBOOKED: -1,
  ARCHIVED: -2,
  PENDING_HMO: 6,
  INVALID_MEMID: -3,
  LOA_REJECT: -4,
  GENERAL_LOA_ERROR: -5,
  DOCTOR_NOT_ACCREDITED: -6,
  INVALID_DATE: -7,
  FAILED: -9,
  AGE_SETTINGS: -10,
} as const;

/** The results of a failed booking. @vocabulary */
export const BadAppointmentResults: readonly number[] = [-9, -1, 0, 3, -2];

/** The results of a booking for which the back end had to request a letter of authorisation (LOA) from the insurer. */
export const RequestLOAResults: readonly number[] = [6, -4, -3, -5, -6, -7];

export const CheckBookingResults = {
  CAN_BOOK: 1,
  VERIFICATION_REQUIRED: 2,
  CANT_FIND_RECORD: 3,
  CANNOT_BOOK: -1,
  ERROR: -9,
} as const;

export const CheckFeesResults = { requiresFees: 1, doesNotRequireFees: 0, unexpectedError: -9 } as const;

export const CancelAppointmentResultStates = { DEFAULT: -9999, SUCCESS: 1, FAILED: -9 } as const;

/** The results when the insurer verifies a letter of authorisation (LOA) that the patient has entered. */
export const LOAVerifyResults = {
  APPROVED: 1,
  PENDING: 2,
  INVALID_DOCTOR: -1,
  INVALID_MEMID: -2,
  CONSULT_TYPE_MISMATCH: -3,
  INVALID_DATE_RANGE: -4,
  NOT_APPROVED: -5,
  NO_RECORD: -6,
  FAILED: -9,
  DOCTOR_NOT_ACCREDITED: -11,
} as const;

/**
 * The `loaverificationstatus` of an appointment: whether the insurer has approved the letter of authorisation (LOA)
 * that the patient entered.
 */
export const loaVerificationStatus = {
  APPROVED: 1,
  PENDING: 2,
  DOCTOR_NOT_MATCH: -1,
  PATIENT_NOT_MATCH: -2,
  WRONG_CONSULT_TYPE: -3,
  INVALID_DATE: -4,
  NOT_APPROVED: -5,
  NO_MATCH_CONSULT_RECORD: -6,
  ERROR: -9,
  DOCTOR_NOT_ACCREDITED: -11,
} as const;

export const errorLOAVerification: readonly number[] = Object.values(loaVerificationStatus).filter((code) => code < 0);

/**
 * The `loarequeststatus` of an appointment: whether the insurer has approved the back end's request for a letter of
 * authorisation (LOA).
 */
export const loaRequestStatuses = { pending: 1, approved: 2, denied: 3 } as const;

/**
 * What the insurer has responded to. `loarequest`: the back end's request for a letter of authorisation (LOA).
 * `loaverification`: the LOA that the patient entered.
 */
export const LOAResponseTypes = { loarequest: 'loarequest', loaverification: 'loaverification' } as const;
