import Message from '@tabler/icons/outline/device-mobile-message.svg';
import Link from '@tabler/icons/outline/link.svg';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { navigationRef } from '@/core/navigation/references';
import type { AlertModifier } from '@/modules/modals/simpleAlert/types';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../routeNames';

export const InviteCodeInfo: AlertModifier<'InviteCodeInfo'> = (host) => ({
  defaultData: {
    icon: <LineIllustration drawing={Message} badge={Link} size={180} />,
    title: Language.get('txt510'),
    subtitle: Language.get('txt571'),
    actionButtonTitle: Language.get('txt512'),
  },
  showCloseButton: true,
  onSimpleAlertAction: () => {
    // The screen for the code links to this alert itself, and then keeps what was typed.
    const isBelow = navigationRef.getRootState()?.routes.at(-2)?.name === ScreenNames.InviteCodeScreen;
    if (isBelow) host.close();
    else host.replace(ScreenNames.InviteCodeScreen);
  },
});
