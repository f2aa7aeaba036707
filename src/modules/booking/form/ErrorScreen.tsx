import { useNavigation } from '@react-navigation/native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { BookAppointmentsResultStates } from '@/modules/appointments/resultCodes';
import { TextClasses } from '@/modules/forms/controller/styles';

import type { BookingHost } from '../types';

type ErrorTexts = { title: string; text?: string; buttonTitle?: 'Go Back' | 'Retry' };

/** The texts if the form could not be loaded. The keys are from `ErrorType`. */
const textsByErrorType: Record<string, ErrorTexts> = {
  MissingRequired: { title: 'Invalid', buttonTitle: 'Go Back' },
  DoctorUnavailable: { title: 'Doctor is currently unavailable' },
  FetchBlockedDays: { title: "Failed to retrieve doctor's data", buttonTitle: 'Retry' },
};

const { ALREADYBOOKED, ARCHIVED, AGE_SETTINGS } = BookAppointmentsResultStates;

/** The texts for rejected booking requests. */
const textsByResultCode: Record<string, ErrorTexts> = {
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
  loadError: unknown;
  bookingError: BookingHost['state']['errorObject'];
  onRetry: () => void;
};

function getErrorTexts({ loadError, bookingError }: Props): ErrorTexts {
  if (bookingError) {
    const resultCode = bookingError.bookingResult;
    const defaultTexts = { title: 'Request Failed', text: `Error Code: ${resultCode ?? ''}` };
    return textsByResultCode[`${resultCode}`] ?? defaultTexts;
  }
  if (loadError === undefined) return { title: 'Unexpected error has occurred', text: 'Error Code: FE_BR_' };
  const errorType = loadError instanceof Error ? loadError.message : '';
  return textsByErrorType[errorType] ?? { title: 'Unable to retrieve information', buttonTitle: 'Retry' };
}

/** Replaces the form if its data could not be loaded, or if the booking request was rejected. */
export function ErrorScreen(props: Props) {
  const navigation = useNavigation();
  const { title, text, buttonTitle } = getErrorTexts(props);
  const handlePress = buttonTitle === 'Retry' ? props.onRetry : navigation.goBack;
  return (
    <>
      <Text role="heading" xClass={TextClasses.errorTitle}>
        {title}
      </Text>
      {!!text && <Text xClass="Paragraph1">{text}</Text>}
      {!!buttonTitle && <Button title={buttonTitle} onPress={handlePress} />}
    </>
  );
}
