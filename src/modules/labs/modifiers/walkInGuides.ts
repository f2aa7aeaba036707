import Clipboard from 'fluentui-emoji/icons/flat/clipboard.svg';
import Hospital from 'fluentui-emoji/icons/flat/hospital.svg';
import Phone from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import Folder from 'fluentui-emoji/icons/flat/open-file-folder.svg';
import Tube from 'fluentui-emoji/icons/flat/test-tube.svg';
import Ticket from 'fluentui-emoji/icons/flat/ticket.svg';

import type { GuideModifier, GuidePage } from '@/modules/modals/instructions/types';
import { Language } from '@/texts/Language';

import { branchFlow } from '../constants';

const VaRiroTwoStepCarousel: GuidePage[] = [
  {
    icon: [Hospital, Ticket],
    individualTitle: Language.get('txt1425'),
    title: Language.get('txt372'),
    subtitle: Language.get('txt373'),
  },
  {
    icon: [Phone, Folder],
    individualTitle: Language.get('txt1421'),
    title: Language.get('txt374'),
    subtitle: Language.get('txt375'),
  },
];

const VaRiroThreeStepCarousel: GuidePage[] = [
  { icon: [Clipboard, Tube], individualTitle: Language.get('txt1419'), title: Language.get('txt371') },
  ...VaRiroTwoStepCarousel,
];

/** For a patient who has a lab request at hand. */
export const HPTwoStep: GuideModifier<'HP/TwoStep'> = (host) => ({
  defaultData: { data: VaRiroTwoStepCarousel, individualTitles: true },
  showSkipButton: true,
  onNavigateFinish: () => {
    const { token, uploadid, viewOnly } = host.params;
    if (viewOnly) host.close();
    else host.replace('BlankRequest__LabRequest', { token, uploadid });
  },
});

/** For one who has to choose it first. */
export const HPThreeStep: GuideModifier<'HP/ThreeStep'> = (host) => ({
  defaultData: { data: VaRiroThreeStepCarousel, individualTitles: true },
  showSkipButton: true,
  onNavigateFinish: () =>
    host.replace('Flow__Selectors/ItemSelector', {
      dataType: 'LabTests',
      prevState: { name: 'BlankRequest__LabRequest' },
      extraScreenParams: branchFlow,
      ...branchFlow,
    }),
});
