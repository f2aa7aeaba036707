import type { ConfirmationSettingsFactory } from '@/modules/modals/confirmation/types';
import { Language } from '@/texts/Language';

const programStatusWithAccessCodes = -1;

/**
 * The modal explains that the coaching programme isn't open to everybody yet. The patient can subscribe to news about
 * the programme, or register with an access code.
 */
export const quorvelaPrompt: ConfirmationSettingsFactory<'Quorvela'> = (screen) => {
  const { hasPreRegistered, programStatus } = screen.params;
  const canUseAccessCode = programStatus === programStatusWithAccessCodes;

  const preRegisterButton = {
    title: Language.get('txt752'),
    onPress: () => screen.replace('FormScreen', { formType: 'Quorvela', preregister: true }),
  };
  const accessCodeButton = {
    title: Language.get('txt751'),
    onPress: () => screen.replace('Modal__LongTextForm', { ...screen.params, __modifierKey: 'Quorvela' }),
  };
  const closeButton = { title: 'Okay', onPress: () => screen.close() };
  const primaryButton = hasPreRegistered ? closeButton : preRegisterButton;
  const secondaryButton = canUseAccessCode ? accessCodeButton : closeButton;

  return {
    getComponentProps: () => ({
      heading: Language.get('txt749'),
      subheading: Language.get('txt750'),
      primaryActionTitle: primaryButton.title,
      secondaryActionTitle: secondaryButton.title,
      // Both buttons can be the same `closeButton`.
      hasSecondaryButton: primaryButton !== secondaryButton,
    }),
    primaryAction: primaryButton.onPress,
    secondaryAction: secondaryButton.onPress,
  };
};
