import { useNavigation } from '@react-navigation/native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { BookAppointmentsResultStates } from '@/modules/appointments/resultCodes';
import { TextClasses } from '@/modules/forms/host/styles';

import type { BookingHost } from '../types';

type Problem = { title: string; text?: string; button?: 'Go Back' | 'Retry' };

const atStart: Record<string, Problem> = {
  MissingRequired: { title: 'Invalid', button: 'Go Back' },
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

type Props = {
  /** Why the form can't begin. */
  failure: unknown;
  /** The answer to a request that was refused. */
  refusal?: BookingHost['state']['errorObject'];
  onRetry: () => void;
};

function problemOf({ failure, refusal }: Props): Problem {
  if (refusal) {
    const code = refusal.bookingResult;
    return refusals[`${code}`] ?? { title: 'Request Failed', text: `Error Code: ${code ?? ''}` };
  }
  if (failure === undefined) return { title: 'Unexpected error has occurred', text: 'Error Code: FE_BR_' };
  const reason = failure instanceof Error ? failure.message : '';
  return atStart[reason] ?? { title: 'Unable to retrieve information', button: 'Retry' };
}

/** Stands in the form's place when it can't go on. */
export function ErrorScreen(props: Props) {
  const navigation = useNavigation();
  const { title, text, button } = problemOf(props);
  return (
    <>
      <Text role="heading" xClass={TextClasses.errorTitle}>
        {title}
      </Text>
      {!!text && <Text xClass="Paragraph1">{text}</Text>}
      {!!button && <Button title={button} onPress={button === 'Retry' ? props.onRetry : navigation.goBack} />}
    </>
  );
}
