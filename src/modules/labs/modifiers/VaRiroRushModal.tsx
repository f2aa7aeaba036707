/*
 * Supplies the default icon, texts and button title of a rush alert. The texts are looked up each
 * time the factory runs, not when the module is loaded.
 */
import BoltIcon from '@tabler/icons/outline/bolt.svg';
import TestTubeIcon from '@tabler/icons/outline/test-pipe.svg';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import type { AlertSettingsFactory } from '@/modules/modals/simpleAlert/types';
import { Language } from '@/texts/Language';

export const VaRiroRushModal: AlertSettingsFactory<'VaRiroRush'> = () => ({
  defaultData: {
    icon: <LineIllustration drawing={TestTubeIcon} badge={BoltIcon} size={180} />,
    title: Language.get('txt1150'),
    subtitle: Language.get('txt1153'),
    actionButtonTitle: Language.get('txt1154'),
  },
});
