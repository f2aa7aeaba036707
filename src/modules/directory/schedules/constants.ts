import { toObjectEnum } from '@/core/values';

export const BlockedSchedulesBookingTypes = toObjectEnum(['f2f', 'virtual']);

/** Whether booking for a day closes some time before the clinic opens, or before it shuts. */
export const ClinicClosingReference = toObjectEnum(['starts', 'ends']);

/** The values of the filter `consultationtype`. */
export const ConsultationTypes = toObjectEnum(['physical', 'online']);

/** Of a clinic without a schedule. */
export const NO_HOURS = 'This clinic has not given its hours yet.';
