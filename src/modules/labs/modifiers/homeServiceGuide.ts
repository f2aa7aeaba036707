import Card from 'fluentui-emoji/icons/flat/identification-card.svg';
import Memo from 'fluentui-emoji/icons/flat/memo.svg';
import Phone from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import Pin from 'fluentui-emoji/icons/flat/round-pushpin.svg';
import Balloon from 'fluentui-emoji/icons/flat/speech-balloon.svg';
import Calendar from 'fluentui-emoji/icons/flat/spiral-calendar.svg';
import Syringe from 'fluentui-emoji/icons/flat/syringe.svg';
import Tube from 'fluentui-emoji/icons/flat/test-tube.svg';

import type { GuideModifier, GuidePage } from '@/modules/modals/instructions/types';
import { Language } from '@/texts/Language';

const Carousel: GuidePage[] = [
  {
    icon: [Tube, Syringe],
    title: 'Choose a Test',
    subtitle: 'Choose the test that you need to take or attach the lab request from your doctor.',
  },
  {
    icon: [Memo, Card],
    title: Language.get('txt767'),
    subtitle: 'Attach your Senior Citizen/PWD ID for a 20% discount and VAT exemption',
  },
  { icon: [Calendar, Pin], title: Language.get('txt768') },
  { icon: [Phone, Balloon], title: Language.get('txt370') },
];

export const HomeService: GuideModifier<'HomeServiceInstructions'> = (host) => ({
  defaultData: { title: 'How to Book Home Service Lab Tests', data: Carousel },
  showSkipButton: true,
  onNavigateFinish: () =>
    host.replace('FormScreen', {
      formType: 'Services__HomeService',
      specialEntryPoints: host.params.specialEntryPoints,
    }),
});
