import ClipboardPicture from 'fluentui-emoji/icons/flat/clipboard.svg';
import HospitalPicture from 'fluentui-emoji/icons/flat/hospital.svg';
import PhonePicture from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import FolderPicture from 'fluentui-emoji/icons/flat/open-file-folder.svg';
import TestTubePicture from 'fluentui-emoji/icons/flat/test-tube.svg';
import TicketPicture from 'fluentui-emoji/icons/flat/ticket.svg';

import type { GuidePage, GuideSettingsFactory } from '@/modules/modals/instructions/types';
import { Language } from '@/texts/Language';

import { walkInScreenGroupParams } from '../constants';

const lastTwoPages: GuidePage[] = [
  {
    icon: [HospitalPicture, TicketPicture],
    individualTitle: Language.get('txt1425'),
    title: Language.get('txt372'),
    subtitle: Language.get('txt373'),
  },
  {
    icon: [PhonePicture, FolderPicture],
    individualTitle: Language.get('txt1421'),
    title: Language.get('txt374'),
    subtitle: Language.get('txt375'),
  },
];

const allPages: GuidePage[] = [
  {
    icon: [ClipboardPicture, TestTubePicture],
    individualTitle: Language.get('txt1419'),
    title: Language.get('txt371'),
  },
  ...lastTwoPages,
];

/** Explains visits to a laboratory without an appointment. The patient has already selected a lab request. */
export const HPTwoStep: GuideSettingsFactory<'HP/TwoStep'> = (screen) => ({
  defaultData: { data: lastTwoPages, individualTitles: true },
  showSkipButton: true,
  onNavigateFinish: () => {
    const { token, uploadid, viewOnly } = screen.params;
    if (viewOnly) screen.close();
    else screen.replace('BlankRequest__LabRequest', { token, uploadid });
  },
});

/** Explains visits to a laboratory without an appointment. Then the patient selects a lab request. */
export const HPThreeStep: GuideSettingsFactory<'HP/ThreeStep'> = (screen) => ({
  defaultData: { data: allPages, individualTitles: true },
  showSkipButton: true,
  onNavigateFinish: () =>
    screen.replace('Flow__Selectors/ItemSelector', {
      dataType: 'LabTests',
      // The list passes the selected lab request to this screen.
      prevState: { name: 'BlankRequest__LabRequest' },
      ...walkInScreenGroupParams,
      extraScreenParams: walkInScreenGroupParams,
    }),
});
