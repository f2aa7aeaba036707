/*
 * Defines a four-page guide to booking a branch visit, and the step that follows it. The pages are
 * fixed data, independent of the screen that shows them. The token and upload id in the screen's
 * parameters are not used by the guide itself, only handed on to the express booking screen at the
 * end.
 */
import ClockPicture from 'fluentui-emoji/icons/flat/alarm-clock.svg';
import BoltPicture from 'fluentui-emoji/icons/flat/high-voltage.svg';
import HospitalPicture from 'fluentui-emoji/icons/flat/hospital.svg';
import MagnifyingGlassPicture from 'fluentui-emoji/icons/flat/magnifying-glass-tilted-left.svg';
import PhonePicture from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import FolderPicture from 'fluentui-emoji/icons/flat/open-file-folder.svg';
import CalendarPicture from 'fluentui-emoji/icons/flat/spiral-calendar.svg';
import TicketPicture from 'fluentui-emoji/icons/flat/ticket.svg';

import type { GuidePage, GuideSettingsFactory } from '@/modules/modals/instructions/types';
import { HPExpressScreenNames } from '@/modules/orders/routeNames';
import { Language } from '@/texts/Language';

/**
 * `Language.get` runs here once, when the module is loaded, so the last page keeps the texts that
 * were current at that time.
 */
const guidePages: GuidePage[] = [
  {
    icon: [HospitalPicture, BoltPicture],
    title: 'Zephrun by Tessaline',
    subtitle: 'Enjoy a seamless healthcare experience with in-app payments, shorter wait times, and priority service.',
  },
  {
    icon: [CalendarPicture, ClockPicture],
    title: 'Schedule an appointment',
    subtitle: 'Select from Ve-Vuvuziziz tests and branches nationwide and choose a suitable date and time.',
  },
  {
    icon: [TicketPicture, PhonePicture],
    title: 'Present Zephrun Express Code',
    subtitle: 'Be given priority access in any HP branch through our exclusive express lane.',
  },
  { icon: [FolderPicture, MagnifyingGlassPicture], title: Language.get('txt374'), subtitle: Language.get('txt375') },
];

export const HPExpress: GuideSettingsFactory<'HPExpress'> = (screen) => ({
  defaultData: { title: 'How to Book Ve-Vuvuziziz Branch Visit', data: guidePages },
  showSkipButton: true,
  // Both values must be passed on explicitly, because the booking screen takes the place of the
  // guide and gets only the parameters given here.
  onNavigateFinish: () => {
    const { token, uploadid } = screen.params;
    screen.replace(HPExpressScreenNames.hpExpressIndex, { token, uploadid });
  },
});
