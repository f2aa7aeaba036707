import Letter from '@tabler/icons/outline/file-text.svg';
import Card from '@tabler/icons/outline/id.svg';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import type { AlertModifier, AlertState } from '@/modules/modals/simpleAlert/types';
import { Language } from '@/texts/Language';

export const HealthCardModal: AlertModifier<'HealthCard'> = () => ({
  defaultData: {
    icon: <LineIllustration drawing={Card} badge={Letter} size={180} />,
    title: Language.get('txt402'),
    subtitle: Language.get('txt403'),
  },
});

/** A booking that didn't go through. Only the button closes the alert, so that the form hears of it. */
const refusal =
  (defaultData: AlertState): AlertModifier<'Booking__RetryRequest'> =>
  (host) => ({ defaultData, backHandler: host.navigateBack, disableBackgroundExit: true });

export const RetryRequest = refusal({ title: Language.get('txt306'), actionButtonTitle: Language.get('txt310') });

export const DoctorNotAvailable = refusal({
  title: 'Sorry, the doctor is currently not accepting consultation requests.\nPlease try again later.',
});

export const UnableToProcess = refusal({ title: Language.get('txt307') });
