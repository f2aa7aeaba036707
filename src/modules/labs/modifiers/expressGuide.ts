import Clock from 'fluentui-emoji/icons/flat/alarm-clock.svg';
import Bolt from 'fluentui-emoji/icons/flat/high-voltage.svg';
import Hospital from 'fluentui-emoji/icons/flat/hospital.svg';
import Glass from 'fluentui-emoji/icons/flat/magnifying-glass-tilted-left.svg';
import Phone from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import Folder from 'fluentui-emoji/icons/flat/open-file-folder.svg';
import Calendar from 'fluentui-emoji/icons/flat/spiral-calendar.svg';
import Ticket from 'fluentui-emoji/icons/flat/ticket.svg';

import type { GuideModifier, GuidePage } from '@/modules/modals/instructions/types';
import { HPExpressScreenNames } from '@/modules/orders/routeNames';
import { Language } from '@/texts/Language';

const HPExpressCarousel: GuidePage[] = [
  {
    icon: [Hospital, Bolt],
    title: 'Zephrun by Tessaline',
    subtitle: 'Enjoy a seamless healthcare experience with in-app payments, shorter wait times, and priority service.',
  },
  {
    icon: [Calendar, Clock],
    title: 'Schedule an appointment',
    subtitle: 'Select from Ve-Vuvuziziz tests and branches nationwide and choose a suitable date and time.',
  },
  {
    icon: [Ticket, Phone],
    title: 'Present Zephrun Express Code',
    subtitle: 'Be given priority access in any HP branch through our exclusive express lane.',
  },
  { icon: [Folder, Glass], title: Language.get('txt374'), subtitle: Language.get('txt375') },
];

export const HPExpress: GuideModifier<'HPExpress'> = (host) => ({
  defaultData: { title: 'How to Book Ve-Vuvuziziz Branch Visit', data: HPExpressCarousel },
  showSkipButton: true,
  onNavigateFinish: () => {
    const { token, uploadid } = host.params;
    host.replace(HPExpressScreenNames.hpExpressIndex, { token, uploadid });
  },
});
