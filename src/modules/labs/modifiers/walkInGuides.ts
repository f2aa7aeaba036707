import ClipboardPicture from 'fluentui-emoji/icons/flat/clipboard.svg';
import HospitalPicture from 'fluentui-emoji/icons/flat/hospital.svg';
import PhonePicture from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import FolderPicture from 'fluentui-emoji/icons/flat/open-file-folder.svg';
import TestTubePicture from 'fluentui-emoji/icons/flat/test-tube.svg';
import TicketPicture from 'fluentui-emoji/icons/flat/ticket.svg';

import type { GuidePage, GuideSettingsFactory } from '@/modules/modals/instructions/types';
import { Language } from '@/texts/Language';

import { walkInScreenGroupParams } from '../constants';

const selectRequestPage: GuidePage = {
  icon: [ClipboardPicture, TestTubePicture],
  individualTitle: Language.get('txt1419'),
  title: Language.get('txt371'),
};
const visitBranchPage: GuidePage = {
  icon: [HospitalPicture, TicketPicture],
  individualTitle: Language.get('txt1425'),
  title: Language.get('txt372'),
  subtitle: Language.get('txt373'),
};
const waitForResultsPage: GuidePage = {
  icon: [PhonePicture, FolderPicture],
  individualTitle: Language.get('txt1421'),
  title: Language.get('txt374'),
  subtitle: Language.get('txt375'),
};

/** The guide to a walk-in at the laboratory, for patients who have already selected a lab request. */
export const HPTwoStep: GuideSettingsFactory<'HP/TwoStep'> = (screen) => ({
  defaultData: { data: [visitBranchPage, waitForResultsPage], individualTitles: true },
  showSkipButton: true,
  onNavigateFinish: () => {
    const { token, uploadid, viewOnly } = screen.params;
    if (viewOnly) screen.close();
    else screen.replace('BlankRequest__LabRequest', { token, uploadid });
  },
});

/** The guide to a walk-in at the laboratory. After the guide, the patient selects a lab request. */
export const HPThreeStep: GuideSettingsFactory<'HP/ThreeStep'> = (screen) => ({
  defaultData: { data: [selectRequestPage, visitBranchPage, waitForResultsPage], individualTitles: true },
  showSkipButton: true,
  onNavigateFinish: () =>
    screen.replace('Flow__Selectors/ItemSelector', {
      dataType: 'LabTests',
      // When the patient has selected a lab request, the list opens this screen.
      prevState: { name: 'BlankRequest__LabRequest' },
      // When the walk-in form opens, the list closes, and so do the screens that the list has opened.
      ...walkInScreenGroupParams,
      extraScreenParams: walkInScreenGroupParams,
    }),
});
