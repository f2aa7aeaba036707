import type { ConfirmationModifier } from '@/modules/modals/confirmation/types';
import { Language } from '@/texts/Language';

/** Before the program opens: subscribe to its news, or come in with a code. */
export const quorvelaPrompt: ConfirmationModifier<'Quorvela'> = (host) => {
  const { hasPreRegistered, programStatus } = host.params;
  const takesCodes = programStatus === -1;
  return {
    getComponentProps: () => ({
      heading: Language.get('txt749'),
      subheading: Language.get('txt750'),
      primaryActionTitle: hasPreRegistered ? 'Okay' : Language.get('txt752'),
      secondaryActionTitle: takesCodes ? Language.get('txt751') : 'Okay',
      hasSecondaryButton: !hasPreRegistered || takesCodes,
    }),
    primaryAction: () => {
      if (hasPreRegistered) host.close();
      else host.replace('FormScreen', { formType: 'Quorvela', preregister: true });
    },
    secondaryAction: () => {
      if (takesCodes) host.replace('Modal__LongTextForm', { ...host.params, __modifierKey: 'Quorvela' });
      else host.close();
    },
  };
};
