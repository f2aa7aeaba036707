import { useNavigation } from '@react-navigation/native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { BookAppointmentsResultStates } from '@/modules/appointments/resultCodes';
import { TextClasses } from '@/modules/forms/controller/styles';

import type { BookingHost } from '../types';

const buttonTitles = { goBack: 'Go Back', retry: 'Retry' };

type ErrorDescription = { title: string; text?: string; action?: keyof typeof buttonTitles };

/** The errors if the form could not be loaded. The keys are from `ErrorType`. */
const loadErrors: Record<string, ErrorDescription> = {
  MissingRequired: { title: 'Invalid', action: 'goBack' },
  DoctorUnavailable: { title: 'Doctor is currently unavailable' },
  FetchBlockedDays: { title: "Failed to retrieve doctor's data", action: 'retry' },
};

const { ALREADYBOOKED, ARCHIVED, AGE_SETTINGS } = BookAppointmentsResultStates;

/** The errors for rejected booking requests, by the result code of the response. */
const bookingErrors: Record<string, ErrorDescription> = {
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

function describeError({ loadError, bookingError }: Props): ErrorDescription {
  if (bookingError) {
    const resultCode = bookingError.bookingResult;
    const unknownError = { title: 'Request Failed', text: `Error Code: ${resultCode ?? ''}` };
    return bookingErrors[`${resultCode}`] ?? unknownError;
  }
  if (loadError !== undefined) {
    // The form throws errors such as `new Error(ErrorType.DoctorUnavailable)`.
    const errorType = loadError instanceof Error ? loadError.message : '';
    return loadErrors[errorType] ?? { title: 'Unable to retrieve information', action: 'retry' };
  }
  // There is neither a load error nor a booking result, so no details follow the prefixes "FE_" and "BR_".
  return { title: 'Unexpected error has occurred', text: 'Error Code: FE_BR_' };
}

/** Replaces the form if its data could not be loaded, or if the booking request was rejected. */
export function ErrorScreen(props: Props) {
  const navigation = useNavigation();
  const { title, text, action } = describeError(props);
  const handlePress = action === 'retry' ? props.onRetry : navigation.goBack;
  return (
    <>
      <Text role="heading" xClass={TextClasses.errorTitle}>
        {title}
      </Text>
      {!!text && <Text xClass="Paragraph1">{text}</Text>}
      {!!action && <Button title={buttonTitles[action]} onPress={handlePress} />}
    </>
  );
}
