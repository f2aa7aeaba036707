/*
 * Defines an alert about invite codes, whose button leads to the screen for entering a code.
 */
import Message from '@tabler/icons/outline/device-mobile-message.svg';
import Link from '@tabler/icons/outline/link.svg';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { navigationRef } from '@/core/navigation/references';
import type { AlertSettingsFactory } from '@/modules/modals/simpleAlert/types';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../routeNames';

export const InviteCodeInfo: AlertSettingsFactory<'InviteCodeInfo'> = (alertScreen) => ({
  defaultData: {
    icon: <LineIllustration drawing={Message} badge={Link} size={180} />,
    title: Language.get('txt510'),
    subtitle: Language.get('txt571'),
    actionButtonTitle: Language.get('txt512'),
  },
  showCloseButton: true,
  // The alert is the last route, so index -2 is the screen below it. If there is none, or it is
  // another screen, the alert is replaced, so that going back from the invite code screen doesn't
  // show the alert again.
  onSimpleAlertAction: () => {
    // If the invite code screen has opened this alert, return to that screen, so that the typed code stays.
    const previousRoute = navigationRef.getRootState()?.routes.at(-2);
    if (previousRoute?.name === ScreenNames.InviteCodeScreen) alertScreen.close();
    else alertScreen.replace(ScreenNames.InviteCodeScreen);
  },
});
