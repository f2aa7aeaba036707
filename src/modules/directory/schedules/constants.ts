import { toObjectEnum } from '@/core/values';

export const BlockedSchedulesBookingTypes = toObjectEnum(['f2f', 'virtual']);

/** Whether patients have to book some time before the clinic opens ("starts") or before the clinic closes ("ends"). */
export const ClinicClosingReference = toObjectEnum(['starts', 'ends']);

/** The values of the `consultationtype` filter. */
export const ConsultationTypes = toObjectEnum(['physical', 'online']);

export const NO_HOURS = 'This clinic has not given its hours yet.';
