import { toObjectEnum } from '@/core/values';
import { PatientTypes } from '@/modules/appointments/constants';

/** The booking form's `patientProfile` has this value if the doctor has no record of the patient yet. */
export const NEW_PATIENT = PatientTypes.NEW;

export const PageIDs = toObjectEnum(['schedule', 'profile', 'verification', 'healthCard', 'result']);

export const ErrorType = toObjectEnum(['FetchBlockedDays', 'DoctorUnavailable', 'MissingRequired']);

/** The fields of a letter of authorisation (LOA) in forms and requests. */
export const LOASectionFieldsKeys = ['memberid', 'loacode', 'loafileid', 'companyname'] as const;

/**
 * How the patient gets the letter of authorisation (LOA). `noLOA`: the app requests it from the insurer. `hasLOA`: the
 * patient already has it. `processInPerson`: the patient gets it at the clinic.
 */
export const HealthCardOptions = { noLOA: 0, hasLOA: 1, processInPerson: 2 } as const;

export const MAX_REASON_LENGTH = 200;
