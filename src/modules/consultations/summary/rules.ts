import { getStatusesByStage, isMoved } from '@/modules/appointments/groups/stages';
import { errorLOAVerification, loaRequestStatuses } from '@/modules/appointments/resultCodes';
import { surveyStatusCodes } from '@/modules/feedback/constants';
import type { Survey } from '@/modules/feedback/schemas';

import type { Statuses } from '../constants';
import type { Consultation } from '../types';

export type DetailID =
  | 'doctorName'
  | 'consultationRating'
  | 'requestStatus'
  | 'consultationStatus'
  | 'patientName'
  | 'paymentStatus'
  | 'loaStatus'
  | 'clinicName'
  | 'date'
  | 'time'
  | 'cancelReason'
  | 'deniedReason';

/** For the summary a missed consultation counts like a cancelled one. */
export const missedOrCancelledStatuses: Statuses = getStatusesByStage('cancelled', 'missed');
export const consultationStatuses: Statuses = ['Complete', 'Skip', 'NoShow', 'Serving', 'Queued'];
const hideTimeStatuses: Statuses = getStatusesByStage('cancelled', 'missed', 'completed');

export const isTakenOn = ({ _eventType }: Consultation) => _eventType === 'now' || _eventType === 'future';

export function get__formConfiguration(record: Consultation, isPaywall = false, survey?: Survey) {
  const { status, loaverificationstatus = 0, loarequeststatus } = record;
  return {
    isInvite: Boolean(record.invitetoken),
    showInviteClinic: Boolean(record.clinicname),
    isHMOBooking: Boolean(record.hmo || record.loa?.hmo),
    isPaymentState: status === 'payment' && isPaywall,
    isVirtualConsult: Boolean(record.virtualconsult),
    forSubmission: Boolean(record.forSubmission),
    hasSurveyResponse: survey?.status === surveyStatusCodes.answered && Boolean(survey.response?.consultexperience),
    showConsultationStatus: isTakenOn(record) && consultationStatuses.includes(status),
    requestDeclined: status === 'reject' || status === 'Denied',
    hasCancelReason: Boolean(record.reason),
    showTime: !isMoved(record) && (Boolean(record.starttime) || !hideTimeStatuses.includes(status)),
    showPaymentStatus: isPaywall && !isTakenOn(record),
    loa__Error: errorLOAVerification.includes(loaverificationstatus) || loarequeststatus === loaRequestStatuses.denied,
  };
}

export type Configuration = ReturnType<typeof get__formConfiguration>;

type Row = [left: DetailID, right?: DetailID];

export function get__formDetailsOrder(is: Configuration): Row[] {
  const rows: Row[] = [
    ['doctorName', besideDoctor(is)],
    ['patientName', besidePatient(is)],
  ];
  if (!is.isVirtualConsult && !is.isInvite) rows.push(['clinicName']);
  rows.push(['date', is.showTime ? 'time' : undefined]);
  if (is.hasCancelReason) rows.push([is.requestDeclined ? 'deniedReason' : 'cancelReason']);
  return rows;
}

function besideDoctor(is: Configuration): DetailID {
  if (is.forSubmission) return 'loaStatus';
  if (is.isPaymentState || is.isInvite) return 'paymentStatus';
  if (is.hasSurveyResponse) return 'consultationRating';
  return is.showConsultationStatus ? 'consultationStatus' : 'requestStatus';
}

function besidePatient(is: Configuration): DetailID | undefined {
  if (is.isInvite) return is.showInviteClinic ? 'clinicName' : undefined;
  if (is.forSubmission || is.isPaymentState) return undefined;
  if (is.isHMOBooking) return 'loaStatus';
  return is.showPaymentStatus ? 'paymentStatus' : undefined;
}
