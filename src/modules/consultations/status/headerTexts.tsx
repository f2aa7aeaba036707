import type { ReactNode } from 'react';

import { Text } from '@/components/text/StyledText';
import { formatShortPesos } from '@/core/money';
import { requirementsDocumentsExtractor } from '@/modules/appointments/groups/requirementsDocumentsExtractor';
import { isUpcoming } from '@/modules/appointments/groups/stages';
import { loaRequestStatuses, loaVerificationStatus } from '@/modules/appointments/resultCodes';
import { Language } from '@/texts/Language';

import { cancelledStatuses, StatusColors } from '../constants';
import type { Consultation } from '../types';
import { APPOINTMENT_STATUS, type StatusLabel } from './statusLabel';

/** Whether the insurer still has to approve the letter of authorisation (LOA). */
const isWaitingForInsurer = ({ loaverificationstatus, loarequeststatus }: Consultation) =>
  loaverificationstatus === loaVerificationStatus.PENDING || loarequeststatus === loaRequestStatuses.pending;

const renderNeutralTitle = (title: string) => (
  <Text role="heading" xClass={['Title1', 'textCenter']} style={{ color: StatusColors.neutral }}>
    {title}
  </Text>
);

/** Returns a string, which the caller shows in the color of the status, or an element that already has a color. */
export function getTitleBookingStatus(
  consultation: Consultation,
  statusLabel?: StatusLabel,
  hasOngoingCall = false,
): ReactNode {
  const { status, hmo: insurerCode, virtualconsult, requirements, originalAppointment } = consultation;
  const { submitted: submittedCount, length: totalCount } = requirementsDocumentsExtractor(requirements);
  const hasMissingDocuments = submittedCount !== totalCount;
  if (hasMissingDocuments && isUpcoming(consultation)) return Language.get('txt530');
  switch (status) {
    case 'Pending':
      return Language.get('txt480');
    case 'Queued':
      if (statusLabel === APPOINTMENT_STATUS.CONFIRM_APPOINTMENT_VISIT) return statusLabel;
      return !insurerCode || virtualconsult ? Language.get('txt648') : undefined;
    case 'Serving':
      return renderNeutralTitle(hasOngoingCall ? 'You Have an Ongoing Call' : 'Your consultation is starting soon');
    case 'cancelled':
    case 'Cancel':
    case 'autocancelled':
    case 'Denied':
    case 'reject':
      return renderNeutralTitle(
        originalAppointment ? Language.get('visit_notMoved') : 'Your consultation was cancelled',
      );
    case 'Skip':
      return renderNeutralTitle('Your consultation has been skipped');
    case 'NoShow':
      return renderNeutralTitle('Your consultation has been Marked as No Show');
    case 'loareject':
      return Language.get('txt1087');
    case 'loapending': {
      const beforeWeSubmit = Language.get('txt1105');
      const underReview = Language.get('txt480');
      return isWaitingForInsurer(consultation) ? beforeWeSubmit : underReview;
    }
    case 'payment':
      return 'Your Booking is For Payment';
    case 'Complete':
      return 'Your consultation has been completed';
    case 'voided':
    case 'Accept':
    case 'verify':
    case '__invitetoken':
    case '__apptConfirmation_pending':
    case '__apptConfirmation_confirmed':
    case '__apptConfirmation_moved':
    case undefined:
      return undefined;
    default:
      return status satisfies never;
  }
}

export function isRefunded({ status, billid, billingsettlementdate }: Consultation, fees?: number): boolean {
  const isConsultationCancelled = cancelledStatuses.includes(status);
  const hasUnpaidBill = Boolean(billid) && !billingsettlementdate;
  return isConsultationCancelled && Boolean(fees) && !hasUnpaidBill;
}

/** The statuses "loapending" and "loareject" are about the insurer's letter of authorisation. */
export function getSubtitleBookingStatus(consultation: Consultation, fees?: number): ReactNode {
  const { status, hmo: insurerCode, virtualconsult } = consultation;
  if (fees && isRefunded(consultation, fees)) return Language.get('txt551', { numbers: [formatShortPesos(fees)] });
  switch (status) {
    case 'Pending':
      return insurerCode ? getHealthCardSubtitle(consultation) : Language.get('txt653');
    case 'loapending':
      return getHealthCardSubtitle(consultation);
    case 'Queued':
      return virtualconsult ? Language.get('txt649') : undefined;
    case 'loareject':
      return Language.get('txt1086', { strings: [insurerCode] });
    case 'payment':
      return fees ? (
        <Text xClass={['Body3', 'textCenter']}>
          Please pay <Text xClass="Body5">₱{formatShortPesos(fees)}</Text> to confirm your booking
        </Text>
      ) : undefined;
    default:
      return undefined;
  }
}

function getHealthCardSubtitle(consultation: Consultation): ReactNode {
  const { hmo: insurerCode, virtualconsult: isOnline, loaverificationstatus = 0 } = consultation;
  if (isWaitingForInsurer(consultation)) return Language.get('txt1106', { strings: [insurerCode] });
  const waitForConfirmationText = Language.get('txt1111');
  const waitForClinicToCheckLOAText = Language.get('txt481');
  const hasInsurerVerificationFailed = loaverificationstatus < 0;
  // After a failed verification, the clinic checks the LOA itself. For a visit, the patient first has to bring it.
  const isClinicCheckingLOA = hasInsurerVerificationFailed && isOnline;
  return isClinicCheckingLOA ? waitForClinicToCheckLOAText : waitForConfirmationText;
}
