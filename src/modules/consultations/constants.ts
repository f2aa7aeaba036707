import { toObjectEnum } from '@/core/values';
import type { AppointmentStatus } from '@/modules/appointments/constants';
import { getStatusesByStage } from '@/modules/appointments/groups/stages';

export type Statuses = readonly (AppointmentStatus | undefined)[];

/** The statuses of consultations that won't take place. A paid fee is refunded. */
export const cancelledStatuses: Statuses = getStatusesByStage('cancelled');

/** The patient can still cancel a request with one of these statuses. */
export const unansweredRequestStatuses: Statuses = getStatusesByStage('requested');

export const feeTypeWithoutPayment = 9;

export const AnalyticsID = toObjectEnum(['BookDoctorPayment_PayButton']);

export const StatusColors = { neutral: '#6E6AD1', positive: '#00BE78', pending: '#E47600' };
