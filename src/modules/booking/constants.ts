import { toObjectEnum } from '@/core/values';
import { PatientTypes } from '@/modules/appointments/constants';

/** The key of the profile that stands for somebody whom the doctor doesn't know yet. */
export const NEW_PATIENT = PatientTypes.NEW;

export const PageIDs = toObjectEnum(['schedule', 'profile', 'verification', 'healthCard', 'result']);

export const ErrorType = toObjectEnum(['FetchBlockedDays', 'DoctorUnavailable', 'MissingRequired']);

/** What a letter of authorisation (LOA) consists of, in every form and request. */
export const LOASectionFieldsKeys = ['memberid', 'loacode', 'loafileid', 'companyname'] as const;

/** Whether the app asks the insurer for the letter, the patient has one, or gets it at the clinic. The first is 0. */
export const HealthCardOptions = { noLOA: 0, hasLOA: 1, processInPerson: 2 } as const;

export const MAX_REASON_LENGTH = 200;
