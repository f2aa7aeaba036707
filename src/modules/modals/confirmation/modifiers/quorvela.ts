/*
 * Builds the program's confirmation from two route params, which decide the titles, the actions
 * and whether there is a secondary button.
 */
import { Language } from '@/texts/Language';

import type { Modifier } from '../types';

/** Before the program opens: subscribe to its news, or come in with a code. */
export const quorvela: Modifier = ({ params, close, replace }) => {
  const { hasPreRegistered, programStatus } = params;
  // Only exactly -1 offers the code; a missing status doesn't. A patient who has pre-registered
  // and can't enter a code would get two buttons that just close, so the secondary one is hidden.
  const takesCodes = programStatus === -1;
  return {
    heading: Language.get('txt749'),
    subheading: Language.get('txt750'),
    primaryActionTitle: hasPreRegistered ? 'Okay' : Language.get('txt752'),
    secondaryActionTitle: takesCodes ? Language.get('txt751') : 'Okay',
    hasSecondaryButton: !hasPreRegistered || takesCodes,
    primaryAction: () => {
      if (hasPreRegistered) close();
      else replace('FormScreen', { formType: 'Quorvela', preregister: true });
    },
    secondaryAction: () => {
      if (takesCodes) replace('Modal__LongTextForm', { ...params, __modifierKey: 'Quorvela' });
      else close();
    },
  };
};
