import { toObjectEnum } from '@/core/values';

export const BlockedSchedulesBookingTypes = toObjectEnum(['f2f', 'virtual']);

/** The event before which patients have to book: the clinic's opening ("starts") or its closing ("ends"). */
export const ClinicClosingReference = toObjectEnum(['starts', 'ends']);

/** The values of the `consultationtype` filter. */
export const ConsultationTypes = toObjectEnum(['physical', 'online']);

export const NO_HOURS = 'This clinic has not given its hours yet.';
