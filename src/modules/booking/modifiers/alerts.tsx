import Letter from '@tabler/icons/outline/file-text.svg';
import Card from '@tabler/icons/outline/id.svg';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import type { AlertSettingsFactory, AlertState } from '@/modules/modals/simpleAlert/types';
import { Language } from '@/texts/Language';

/** Tells the patient that a consultation with a health card requires a letter of authorisation (LOA). */
export const HealthCardModal: AlertSettingsFactory<'HealthCard'> = () => ({
  defaultData: {
    icon: <LineIllustration drawing={Card} badge={Letter} size={180} />,
    title: Language.get('txt402'),
    subtitle: Language.get('txt403'),
  },
});

/**
 * Creates an alert for a rejected booking. A press outside the alert doesn't close it, because the previous screen
 * needs the result that the alert's button returns.
 */
const createRejectionAlert =
  (defaultData: AlertState): AlertSettingsFactory<'Booking__RetryRequest'> =>
  (screen) => ({ defaultData, backHandler: screen.navigateBack, disableBackgroundExit: true });

export const RetryRequest = createRejectionAlert({
  title: Language.get('txt306'),
  actionButtonTitle: Language.get('txt310'),
});

export const DoctorNotAvailable = createRejectionAlert({
  title: 'Sorry, the doctor is currently not accepting consultation requests.\nPlease try again later.',
});

export const UnableToProcess = createRejectionAlert({ title: Language.get('txt307') });
