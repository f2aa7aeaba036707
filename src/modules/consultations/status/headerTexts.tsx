import type { ReactNode } from 'react';

import { Text } from '@/components/text/StyledText';
import { formatShortPesos } from '@/core/money';
import { requirementsDocumentsExtractor } from '@/modules/appointments/groups/requirementsDocumentsExtractor';
import { isUpcoming } from '@/modules/appointments/groups/stages';
import { loaRequestStatuses, loaVerificationStatus } from '@/modules/appointments/resultCodes';
import { Language } from '@/texts/Language';

import { cancelledStatuses, StatusColors } from '../constants';
import type { Consultation } from '../types';
import { APPOINTMENT_STATUS, type DisplayStatus } from './displayStatus';

const waitsForInsurer = ({ loaverificationstatus, loarequeststatus }: Consultation) =>
  loaverificationstatus === loaVerificationStatus.PENDING || loarequeststatus === loaRequestStatuses.pending;

const richTitle = (words: string) => (
  <Text role="heading" xClass={['Title1', 'textCenter']} style={{ color: StatusColors.neutral }}>
    {words}
  </Text>
);

/** A bare text is for the caller to colour. */
export function getTitleBookingStatus(
  record: Consultation,
  finalStatus?: DisplayStatus,
  hasOngoingCall = false,
): ReactNode {
  const { status, hmo, virtualconsult, requirements } = record;
  const { submitted, length } = requirementsDocumentsExtractor(requirements);
  if (submitted !== length && isUpcoming(record)) return Language.get('txt530');
  switch (status) {
    case 'Pending':
      return Language.get('txt480');
    case 'Queued':
      if (finalStatus === APPOINTMENT_STATUS.CONFIRM_APPOINTMENT_VISIT) return finalStatus;
      return !hmo || virtualconsult ? Language.get('txt648') : undefined;
    case 'Serving':
      return richTitle(hasOngoingCall ? 'You Have an Ongoing Call' : 'Your consultation is starting soon');
    case 'cancelled':
    case 'Cancel':
    case 'autocancelled':
    case 'Denied':
    case 'reject':
      return richTitle(record.originalAppointment ? Language.get('visit_notMoved') : 'Your consultation was cancelled');
    case 'Skip':
      return richTitle('Your consultation has been skipped');
    case 'NoShow':
      return richTitle('Your consultation has been Marked as No Show');
    case 'loareject':
      return Language.get('txt1087');
    case 'loapending':
      return Language.get(waitsForInsurer(record) ? 'txt1105' : 'txt480');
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

/** A bill that was never paid brings nothing back. */
export const isRefunded = ({ status, billid, billingsettlementdate }: Consultation, fees?: number): boolean =>
  cancelledStatuses.includes(status) && Boolean(fees) && (!billid || Boolean(billingsettlementdate));

export function getSubtitleBookingStatus(record: Consultation, fees?: number): ReactNode {
  const { status, hmo, virtualconsult } = record;
  if (fees && isRefunded(record, fees)) return Language.get('txt551', { numbers: [formatShortPesos(fees)] });
  switch (status) {
    case 'Pending':
      return hmo ? whileLetterIsOpen(record) : Language.get('txt653');
    case 'loapending':
      return whileLetterIsOpen(record);
    case 'Queued':
      return virtualconsult ? Language.get('txt649') : undefined;
    case 'loareject':
      return Language.get('txt1086', { strings: [hmo] });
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

function whileLetterIsOpen(record: Consultation): ReactNode {
  if (waitsForInsurer(record)) return Language.get('txt1106', { strings: [record.hmo] });
  return Language.get(record.virtualconsult && (record.loaverificationstatus ?? 0) < 0 ? 'txt481' : 'txt1111');
}
