import { toObjectEnum } from '@/core/values';
import type { AppointmentStatus } from '@/modules/appointments/constants';
import { getStatusesByStage } from '@/modules/appointments/groups/stages';

export type Statuses = readonly (AppointmentStatus | undefined)[];

/** Nothing will come of these, and what was paid goes back. */
export const cancelledStatuses: Statuses = getStatusesByStage('cancelled');

/** The clinic has yet to answer, so that the patient can take the request back. */
export const openStatuses: Statuses = getStatusesByStage('requested');

/** The `feetype` of a booking whose payment is none of the patient's concern. */
export const feeTypeWithoutPayment = 9;

export const AnalyticsID = toObjectEnum(['BookDoctorPayment_PayButton']);

export const StatusColors = { neutral: '#6E6AD1', good: '#00BE78', waiting: '#E47600' };
