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

export const missedOrCancelledStatuses: Statuses = getStatusesByStage('cancelled', 'missed');
/** The statuses of consultations that the clinic has accepted and not cancelled. */
export const consultationStatuses: Statuses = ['Complete', 'Skip', 'NoShow', 'Serving', 'Queued'];
const endedStatuses: Statuses = getStatusesByStage('cancelled', 'missed', 'completed');

/** Whether the back end lists the consultation among the appointments that the clinic has accepted. */
export const isListedAsAccepted = ({ _eventType }: Consultation) => _eventType === 'now' || _eventType === 'future';

/** Decides what the summary shows. `hasPaywall` says whether the clinic requires a payment in the app. */
export function get__formConfiguration(consultation: Consultation, hasPaywall = false, survey?: Survey) {
  const { status, starttime, loaverificationstatus = 0, loarequeststatus } = consultation;
  const isAccepted = isListedAsAccepted(consultation);
  const isSurveyAnswered = survey?.status === surveyStatusCodes.answered;
  const hasEnded = endedStatuses.includes(status);
  // Without `starttime`, the summary shows the preferred time or the clinic's opening hours.
  const hasOnlyExpectedTime = !starttime;
  const isTimeOutdated = (hasOnlyExpectedTime && hasEnded) || isMoved(consultation);
  // LOA: the letter of authorisation, in which the insurer agrees to pay for the consultation.
  const isLOARejected =
    errorLOAVerification.includes(loaverificationstatus) || loarequeststatus === loaRequestStatuses.denied;
  return {
    isInvite: Boolean(consultation.invitetoken),
    showInviteClinic: Boolean(consultation.clinicname),
    isHMOBooking: Boolean(consultation.hmo || consultation.loa?.hmo),
    isPaymentState: status === 'payment' && hasPaywall,
    isVirtualConsult: Boolean(consultation.virtualconsult),
    forSubmission: Boolean(consultation.forSubmission),
    hasSurveyResponse: isSurveyAnswered && Boolean(survey.response?.consultexperience),
    showConsultationStatus: isAccepted && consultationStatuses.includes(status),
    requestDeclined: status === 'reject' || status === 'Denied',
    hasCancelReason: Boolean(consultation.reason),
    showTime: !isTimeOutdated,
    showPaymentStatus: hasPaywall && !isAccepted,
    loa__Error: isLOARejected,
  };
}

export type Configuration = ReturnType<typeof get__formConfiguration>;

type Row = [left: DetailID, right?: DetailID];

/** Returns the rows of the summary, each with one or two details. */
export function get__formDetailsOrder(configuration: Configuration): Row[] {
  const { isVirtualConsult, isInvite, showTime, hasCancelReason, requestDeclined } = configuration;
  const rows: Row[] = [
    ['doctorName', getDetailBesideDoctor(configuration)],
    ['patientName', getDetailBesidePatient(configuration)],
  ];
  if (!isVirtualConsult && !isInvite) rows.push(['clinicName']);
  rows.push(['date', showTime ? 'time' : undefined]);
  if (hasCancelReason) rows.push([requestDeclined ? 'deniedReason' : 'cancelReason']);
  return rows;
}

function getDetailBesideDoctor(configuration: Configuration): DetailID {
  if (configuration.forSubmission) return 'loaStatus';
  if (configuration.isPaymentState || configuration.isInvite) return 'paymentStatus';
  if (configuration.hasSurveyResponse) return 'consultationRating';
  return configuration.showConsultationStatus ? 'consultationStatus' : 'requestStatus';
}

function getDetailBesidePatient(configuration: Configuration): DetailID | undefined {
  if (configuration.isInvite) return configuration.showInviteClinic ? 'clinicName' : undefined;
  if (configuration.forSubmission || configuration.isPaymentState) return undefined;
  if (configuration.isHMOBooking) return 'loaStatus';
  return configuration.showPaymentStatus ? 'paymentStatus' : undefined;
}
