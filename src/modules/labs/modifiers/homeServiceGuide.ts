/*
 * Explains in four pages how to book lab tests at home, and then opens the booking form in place
 * of the guide. The pages are fixed when the module is loaded, including the texts from
 * `Language`. The screen's parameters matter only at the end, when the entry points are handed on.
 */
import IDCardPicture from 'fluentui-emoji/icons/flat/identification-card.svg';
import MemoPicture from 'fluentui-emoji/icons/flat/memo.svg';
import PhonePicture from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import PinPicture from 'fluentui-emoji/icons/flat/round-pushpin.svg';
import SpeechBalloonPicture from 'fluentui-emoji/icons/flat/speech-balloon.svg';
import CalendarPicture from 'fluentui-emoji/icons/flat/spiral-calendar.svg';
import SyringePicture from 'fluentui-emoji/icons/flat/syringe.svg';
import TestTubePicture from 'fluentui-emoji/icons/flat/test-tube.svg';

import type { GuidePage, GuideSettingsFactory } from '@/modules/modals/instructions/types';
import { Language } from '@/texts/Language';

const guidePages: GuidePage[] = [
  {
    icon: [TestTubePicture, SyringePicture],
    title: 'Choose a Test',
    subtitle: 'Choose the test that you need to take or attach the lab request from your doctor.',
  },
  {
    icon: [MemoPicture, IDCardPicture],
    title: Language.get('txt767'),
    subtitle: 'Attach your Senior Citizen/PWD ID for a 20% discount and VAT exemption',
  },
  { icon: [CalendarPicture, PinPicture], title: Language.get('txt768') },
  { icon: [PhonePicture, SpeechBalloonPicture], title: Language.get('txt370') },
];

export const HomeService: GuideSettingsFactory<'HomeServiceInstructions'> = (screen) => ({
  defaultData: { title: 'How to Book Home Service Lab Tests', data: guidePages },
  showSkipButton: true,
  // `formType` tells the general form screen which form to show. `specialEntryPoints` passes
  // through unchanged, so the form gets the same value whether or not the guide makes any use of
  // it.
  onNavigateFinish: () =>
    screen.replace('FormScreen', {
      formType: 'Services__HomeService',
      specialEntryPoints: screen.params.specialEntryPoints,
    }),
});
