import type { ReactNode } from 'react';

import type { TextClass } from '@/components/text/textClasses';
import { toPhil } from '@/core/dates/philippineTime';
import { InviteFeeType } from '@/modules/appointments/constants';
import { getDisplayStatus, isMoved } from '@/modules/appointments/groups/stages';
import type { Survey } from '@/modules/feedback/schemas';
import { type AnyPerson, userMaker } from '@/modules/queueTokens/people/userMaker';
import { Language } from '@/texts/Language';

import { feeTypeWithoutPayment, type Statuses } from '../constants';
import type { Consultation, ConsultedDoctor } from '../types';
import { type Configuration, type DetailID, isListedAsAccepted, missedOrCancelledStatuses } from './configuration';
import {
  convertAndFormatReplyTime,
  formatconsultationRating,
  getLOAStatus,
  getTimeDisplay,
  isLOAApproved,
  StatusText,
} from './texts';

export type SummaryData = {
  data: Consultation;
  doctorData?: ConsultedDoctor;
  patientData?: AnyPerson;
  survey?: Survey;
  isCompleteLOA?: boolean;
  checkoutTransaction?: { status?: string };
  /** Whether the patient may have paid, but neither the back end nor the payment gateway could confirm it. */
  isPaymentUnknown?: boolean;
};

/** `person` adds the person's avatar. */
export type Detail = { label: string; value: ReactNode; color?: TextClass; person?: ReturnType<typeof userMaker> };

/** Returns `undefined` if the consultation has no value for this detail. */
export function createDetail(id: DetailID, summary: SummaryData, configuration: Configuration): Detail | undefined {
  const { data: consultation, doctorData = {}, patientData, survey } = summary;
  switch (id) {
    case 'doctorName':
      return createPersonDetail(Language.get('txt450'), doctorData);
    case 'patientName':
      return createPersonDetail("Patient's Name", patientData);
    case 'consultationRating': {
      // The rating exists, because `getDetailBesideDoctor` only selects this detail after a response to the survey.
      const value = formatconsultationRating(survey?.response?.consultexperience);
      return { label: Language.get('txt845'), value, color: 'mountainGreen' };
    }
    case 'requestStatus': {
      const value = getRequestStatus(consultation, doctorData);
      return { label: Language.get('txt451'), value, color: getStatusColor(consultation) };
    }
    case 'consultationStatus': {
      const value = getStatusText(consultation);
      return { label: 'Consultation Status', value, color: getStatusColor(consultation) };
    }
    case 'paymentStatus': {
      const value = getPaymentStatus(summary);
      // A bill that was just paid can still have the status "payment".
      const isJustPaid = configuration.isPaymentState && isPaid(summary);
      const color = isJustPaid ? 'greenColor' : getPaymentColor(consultation, configuration);
      return value ? { label: Language.get('txt453'), value, color } : undefined;
    }
    case 'loaStatus': {
      const value = getLOAText(summary, configuration);
      const color = getPaymentColor(consultation, configuration);
      return value ? { label: Language.get('txt452'), value, color } : undefined;
    }
    case 'clinicName':
      return { label: Language.get('txt454'), value: consultation.clinicname };
    case 'date':
      return { label: Language.get('txt455'), value: toPhil(consultation.date, 'ddd, MMM DD, YYYY') };
    case 'time': {
      const time = getTimeDisplay(doctorData, consultation);
      return time.value.trim() ? time : undefined;
    }
    case 'cancelReason':
      return { label: Language.get('txt862'), value: getReason(consultation) };
    case 'deniedReason':
      return { label: Language.get('txt865'), value: getReason(consultation) };
  }
}

function createPersonDetail(label: string, doctorOrPatient?: AnyPerson): Detail {
  const person = userMaker(doctorOrPatient);
  return { label, value: person.name, person };
}

const getReason = ({ reason }: Consultation) =>
  reason === 'Booking cancelled automatically because doctor did not respond.'
    ? 'Booking cancelled automatically due to no response from the provider.'
    : reason;

function getStatusText(consultation: Consultation): string {
  const status = getDisplayStatus(consultation);
  return status ? StatusText[status] : 'Unknown';
}

function getRequestStatus(consultation: Consultation, doctor: ConsultedDoctor): ReactNode {
  const isRequestPending = consultation.status === 'Pending' || consultation.status === 'payment';
  const maxResponseHours = doctor.BookingReplyTimeGuarantee;
  if (!isRequestPending || !maxResponseHours) return getStatusText(consultation);
  return Language.get('txt457', { strings: [convertAndFormatReplyTime(maxResponseHours)] });
}

const positiveStatuses: Statuses = ['Queued', 'Serving', 'Complete', '__apptConfirmation_confirmed'];

function getStatusColor(consultation: Consultation): TextClass {
  const status = getDisplayStatus(consultation);
  if (positiveStatuses.includes(status)) return 'greenColor';
  const needsResponse = status === '__apptConfirmation_pending';
  const isMissedOrCancelled = status !== 'voided' && missedOrCancelledStatuses.includes(status);
  return needsResponse || isMissedOrCancelled ? 'crimson' : 'orangeColor';
}

/** Without a bill, only a consultation with the status "payment" has a fee. */
function isFree({ invitefeetype, feetype, status, billid, billurl }: Consultation): boolean {
  const hasBill = Boolean(billid || billurl);
  if (invitefeetype === InviteFeeType.Free || feetype === feeTypeWithoutPayment) return true;
  return status !== 'payment' && !hasBill;
}

/** Also checks the bill (`checkoutTransaction`), because it can be more recent than the consultation. */
const isPaid = ({ data: consultation, checkoutTransaction }: SummaryData) =>
  Boolean(consultation.billingsettlementdate) || checkoutTransaction?.status === 'cleared';

/** Returns an empty text if there is nothing to pay, or if it is unknown whether the patient has paid. */
function getPaymentStatus(summary: SummaryData): string {
  const { data: consultation, checkoutTransaction, isPaymentUnknown } = summary;
  if (checkoutTransaction?.status === 'refunded') return 'Refunded';
  if (isPaid(summary)) return Language.get('txt464');
  if (isFree(consultation) || isPaymentUnknown) return '';
  return checkoutTransaction?.status === 'voided' ? 'Voided' : Language.get('txt461');
}

/** Whether the insurer was asked to verify a letter of authorisation (LOA), or to issue one. */
const isLOASentToInsurer = (consultation: Consultation) => {
  const { forSubmission: isBookingUnsent, loaverificationstatus, loarequeststatus } = consultation;
  return !isBookingUnsent && Boolean(loaverificationstatus || loarequeststatus);
};

/** The status of the insurer's letter of authorisation (LOA). */
function getLOAText(summary: SummaryData, configuration: Configuration): ReactNode {
  const { data: consultation } = summary;
  const { status, loacode } = consultation;
  const submittedText = Language.get('txt866');
  if (status === 'Complete') return loacode ? Language.get('txt1075', { strings: [loacode] }) : submittedText;

  const isMissedCancelledOrMoved = missedOrCancelledStatuses.includes(status) || isMoved(consultation);
  if (isMissedCancelledOrMoved) return getLOATextIfMissedCancelledOrMoved(summary, configuration);
  if (isLOASentToInsurer(consultation)) return getLOAStatus(configuration, consultation);
  return getTextWithoutInsurerCheck(summary);
}

/** The status of an LOA that the insurer wasn't asked to verify or to issue. */
function getTextWithoutInsurerCheck({ data: consultation, isCompleteLOA }: SummaryData): ReactNode {
  const { virtualconsult: isOnline, forSubmission: isBookingUnsent } = consultation;
  const bringLOAToClinicText = Language.get('txt645');
  if (!isOnline) return bringLOAToClinicText;
  const submittedText = Language.get('txt866');
  const submitLOAInAppText = Language.get('txt459');
  const isLOASentToClinic = !isBookingUnsent && isCompleteLOA;
  return isLOASentToClinic ? submittedText : submitLOAInAppText;
}

function getLOATextIfMissedCancelledOrMoved(summary: SummaryData, configuration: Configuration): ReactNode {
  const { data: consultation, isCompleteLOA } = summary;
  const { loa__Error: isLOARejected } = configuration;
  const declinedText = Language.get('txt1088');
  const submittedText = Language.get('txt866');
  if (consultation.status === 'loareject' || isLOARejected) return declinedText;
  // If the insurer has to check the LOA, the clinic only gets the LOA after the insurer's approval.
  const hasClinicReceivedLOA = isLOASentToInsurer(consultation) ? isLOAApproved(consultation) : isCompleteLOA;
  return hasClinicReceivedLOA ? submittedText : undefined;
}

function getPaymentColor(consultation: Consultation, configuration: Configuration): TextClass {
  if (configuration.isHMOBooking) return getLOAColor(consultation);
  const isUnpaidRequest = !consultation.billingsettlementdate && !isListedAsAccepted(consultation);
  const needsPayment = (configuration.isPaymentState || isUnpaidRequest) && !isFree(consultation);
  return needsPayment ? 'orangeColor' : 'greenColor';
}

function getLOAColor(consultation: Consultation): TextClass {
  const { status } = consultation;
  const isApprovedByInsurer = status !== 'loareject' && isLOAApproved(consultation);
  if (status === 'Complete' || isApprovedByInsurer) return 'greenColor';
  return missedOrCancelledStatuses.includes(status) ? 'crimson' : 'orangeColor';
}
