import { toObjectEnum } from '@/core/values';
import type { AppointmentStatus } from '@/modules/appointments/constants';
import { getStatusesByStage } from '@/modules/appointments/groups/stages';

export type Statuses = readonly (AppointmentStatus | undefined)[];

/** The statuses of consultations that won't take place. A paid fee is refunded. */
export const cancelledStatuses: Statuses = getStatusesByStage('cancelled');

/**
 * The statuses of booking requests without a response from the clinic. The patient can still cancel such a request in
 * the app.
 */
export const unansweredRequestStatuses: Statuses = getStatusesByStage('requested');

/** The `feetype` of a booking that the patient doesn't have to pay for. */
export const feeTypeWithoutPayment = 9;

export const AnalyticsID = toObjectEnum(['BookDoctorPayment_PayButton']);

export const StatusColors = { neutral: '#6E6AD1', positive: '#00BE78', pending: '#E47600' };
