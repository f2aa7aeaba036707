import type { ConfirmationSettingsFactory } from '@/modules/modals/confirmation/types';
import { Language } from '@/texts/Language';

/** The `programStatus` in which the patient can register with an access code. */
const programStatusWithAccessCodes = -1;

/**
 * The texts and actions of a modal. The modal explains that the coaching programme isn't open to everybody yet. The
 * patient can subscribe to news about the programme, or register with an access code.
 */
export const quorvelaPrompt: ConfirmationSettingsFactory<'Quorvela'> = (screen) => {
  const { hasPreRegistered, programStatus } = screen.params;
  const canUseAccessCode = programStatus === programStatusWithAccessCodes;
  const wouldBothButtonsClose = hasPreRegistered && !canUseAccessCode;
  return {
    getComponentProps: () => ({
      heading: Language.get('txt749'),
      subheading: Language.get('txt750'),
      primaryActionTitle: hasPreRegistered ? 'Okay' : Language.get('txt752'),
      secondaryActionTitle: canUseAccessCode ? Language.get('txt751') : 'Okay',
      hasSecondaryButton: !wouldBothButtonsClose,
    }),
    primaryAction: () => {
      if (hasPreRegistered) screen.close();
      else screen.replace('FormScreen', { formType: 'Quorvela', preregister: true });
    },
    secondaryAction: () => {
      if (canUseAccessCode) screen.replace('Modal__LongTextForm', { ...screen.params, __modifierKey: 'Quorvela' });
      else screen.close();
    },
  };
};
