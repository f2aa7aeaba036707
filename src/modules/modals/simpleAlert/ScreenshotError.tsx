/*
 * Tells the patient to take a screenshot with the phone itself. The subtitle is read from the
 * params here, because `defaultData` would otherwise replace the one that the caller passed.
 */
import Phone from '@tabler/icons/outline/device-mobile.svg';
import Screenshot from '@tabler/icons/outline/screenshot.svg';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { Language } from '@/texts/Language';

import type { AlertSettingsFactory } from './types';

export const ScreenshotError: AlertSettingsFactory<'ScreenshotError'> = ({ params }) => ({
  defaultData: {
    icon: <LineIllustration drawing={Phone} badge={Screenshot} size={180} />,
    title: Language.get('txt608'),
    subtitle: params.subtitle || 'You can use your phone’s screenshot feature to take a screenshot instead.',
  },
});
