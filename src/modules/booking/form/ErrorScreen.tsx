import { useNavigation } from '@react-navigation/native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { useTryAgain } from '@/core/hooks/useTryAgain';
import { BookAppointmentsResultStates } from '@/modules/appointments/resultCodes';
import { TextClasses } from '@/modules/forms/host/styles';

import type { BookingError } from '../types';

type Problem = { title: string; text?: string; button?: 'Go Back' | 'Retry' };

const noInformation: Problem = { title: 'Unable to retrieve information', button: 'Retry' };

const atStart: Partial<Record<BookingError['errorType'], Problem>> = {
  MissingRequired: { title: 'Invalid', button: 'Go Back' },
  UnableToFetchPartnerData: noInformation,
  UnableToFetchDoctorData: noInformation,
  UnableToFetchPatients: noInformation,
  DoctorUnavailable: { title: 'Doctor is currently unavailable' },
  FetchBlockedDays: { title: "Failed to retrieve doctor's data", button: 'Retry' },
};

const { ALREADYBOOKED, ARCHIVED, AGE_SETTINGS } = BookAppointmentsResultStates;

const refusals: Record<string, Problem> = {
  [ALREADYBOOKED]: {
    title: 'Request Denied',
    text: [
      'Your consultation request has been denied due to one of the reasons:',
      '- You still have a pending consultation request with the doctor.',
      '- You already have a consultation on the same clinic and day.',
      '- You attempted to book again on the same date and clinic where the doctor has already removed or rejected your request.',
    ].join('\n'),
  },
  [ARCHIVED]: {
    title: 'Archived Patient',
    text: "You seem to be attempting to book with an archived patient account. The doctor has removed this patient's records.",
  },
  [AGE_SETTINGS]: { title: 'Request Failed', text: 'Error Code: -10A_SET' },
};

function problemOf({ errorType, bookingResult }: Partial<BookingError>): Problem {
  if (errorType === 'BookingFail') {
    return refusals[`${bookingResult}`] ?? { title: 'Request Failed', text: `Error Code: ${bookingResult ?? ''}` };
  }
  const code = `FE${errorType || '_'}BR${bookingResult || '_'}`;
  return (errorType && atStart[errorType]) ?? { title: 'Unexpected error has occurred', text: `Error Code: ${code}` };
}

type Props = { error?: BookingError | null; onRetry: () => void; tryAgain: () => unknown };

/** Stands in the form's place when it can't go on. What is missing is also asked for by itself. */
export function ErrorScreen({ error, onRetry, tryAgain }: Props) {
  const navigation = useNavigation();
  const { title, text, button } = problemOf(error ?? {});
  useTryAgain(button === 'Retry', () => tryAgain(), error?.cause);
  return (
    <>
      <Text role="heading" xClass={TextClasses.errorTitle}>
        {title}
      </Text>
      {!!text && <Text xClass="Paragraph1">{text}</Text>}
      {!!button && <Button title={button} onPress={button === 'Retry' ? onRetry : navigation.goBack} />}
    </>
  );
}
