import { Theme } from '@/components/theme/Theme';
import { requiresLOA } from '@/modules/appointments/groups/loa';
import { getDisplayStatus } from '@/modules/appointments/groups/stages';

import { StatusColors } from '../constants';
import type { Consultation } from '../types';
import type { StatusIconName } from './StatusIcon';

export const APPOINTMENT_STATUS = {
  BOOKING_INVITATION: 'Booking Invitation',
  CONFIRM_APPOINTMENT_VISIT: 'Confirm Appointment Visit',
  CONFIRMED: 'Confirmed',
  AWAITING_PAYMENT: 'Awaiting Payment',
  CANCELLED: 'Cancelled',
  RESCHEDULED: 'Rescheduled',
  DECLINED: 'Declined',
  PENDING: 'Pending',
  COMPLETE_DETAILS: 'Complete Details',
  ONGOING_CALL: 'Ongoing Call',
  SKIPPED: 'Skipped',
  COMPLETED: 'Completed',
  TESSA_LINE: 'Tessa Line',
  REQUEST_ACCEPTED: 'Request Accepted',
  ANSWER_HEALTH_FORM: 'Answer Health Form',
  MULTIPLE_ACTIONS_NEEDED: '2 Actions Needed',
} as const;

/** The status of a consultation as the patient sees it. */
export type StatusLabel = (typeof APPOINTMENT_STATUS)[keyof typeof APPOINTMENT_STATUS];

export type AppointmentStatusInput = Consultation & {
  hasOngoingCall?: boolean;
  /** Whether the patient still has to answer the doctor's health questions before the appointment. */
  hasOpenForm?: boolean;
};

const labels = APPOINTMENT_STATUS;
const { crimson, gray400, carrotOrange } = Theme.Colors.brand;
const { neutral, positive, pending } = StatusColors;

type StatusStyle = { color: string; iconName: Exclude<StatusIconName, 'call'> };

const statusStyles: Record<StatusLabel, StatusStyle> = {
  [labels.BOOKING_INVITATION]: { color: neutral, iconName: 'positive' },
  [labels.CONFIRM_APPOINTMENT_VISIT]: { color: crimson, iconName: 'action' },
  [labels.CONFIRMED]: { color: positive, iconName: 'positive' },
  [labels.AWAITING_PAYMENT]: { color: crimson, iconName: 'action' },
  [labels.CANCELLED]: { color: gray400, iconName: 'ended' },
  [labels.RESCHEDULED]: { color: gray400, iconName: 'ended' },
  [labels.DECLINED]: { color: gray400, iconName: 'ended' },
  [labels.PENDING]: { color: pending, iconName: 'pending' },
  [labels.COMPLETE_DETAILS]: { color: crimson, iconName: 'action' },
  [labels.ONGOING_CALL]: { color: positive, iconName: 'positive' },
  [labels.SKIPPED]: { color: gray400, iconName: 'ended' },
  [labels.COMPLETED]: { color: positive, iconName: 'completed' },
  [labels.TESSA_LINE]: { color: positive, iconName: 'positive' },
  [labels.REQUEST_ACCEPTED]: { color: positive, iconName: 'positive' },
  [labels.ANSWER_HEALTH_FORM]: { color: carrotOrange, iconName: 'healthForm' },
  [labels.MULTIPLE_ACTIONS_NEEDED]: { color: crimson, iconName: 'action' },
};

export const getStatusColor = (label?: StatusLabel): string => (label ? statusStyles[label].color : neutral);
export const getStatusIconName = (label?: StatusLabel) => label && statusStyles[label].iconName;

export function getStatusLabel(input: AppointmentStatusInput): StatusLabel | undefined {
  const { hasOngoingCall, hasOpenForm } = input;
  const status = getDisplayStatus(input);
  const callLabel = hasOngoingCall ? labels.ONGOING_CALL : undefined;
  switch (status) {
    case '__invitetoken':
      return labels.BOOKING_INVITATION;
    case '__apptConfirmation_pending':
      return callLabel ?? (hasOpenForm ? labels.MULTIPLE_ACTIONS_NEEDED : labels.CONFIRM_APPOINTMENT_VISIT);
    case '__apptConfirmation_confirmed':
      return callLabel ?? (hasOpenForm ? labels.ANSWER_HEALTH_FORM : labels.CONFIRMED);
    case '__apptConfirmation_moved':
      return labels.RESCHEDULED;
    case 'payment':
      return labels.AWAITING_PAYMENT;
    case 'Cancel':
    case 'autocancelled':
    case 'cancelled':
      return labels.CANCELLED;
    case 'reject':
    case 'loareject':
    case 'Denied':
      return labels.DECLINED;
    case 'Pending':
    case 'loapending':
      return requiresLOA(input) ? labels.COMPLETE_DETAILS : labels.PENDING;
    case 'NoShow':
    case 'Skip':
      return callLabel ?? labels.SKIPPED;
    case 'Complete':
      return callLabel ?? labels.COMPLETED;
    case 'Serving':
      return callLabel ?? labels.TESSA_LINE;
    case 'Queued':
      return callLabel ?? (hasOpenForm ? labels.ANSWER_HEALTH_FORM : labels.REQUEST_ACCEPTED);
    case 'Accept':
    case 'verify':
    case 'voided':
    case undefined:
      return undefined;
    default:
      return status satisfies never;
  }
}
