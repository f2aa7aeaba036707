import { Keyboard } from 'react-native';

import { settings } from '@/core/config';
import type { LongTextModifier } from '@/modules/modals/longText/types';
import { Language } from '@/texts/Language';

const normalizeCode = (code: string) => code.trim().toUpperCase();

/**
 * The access codes for the coaching programme. The app checks the code only so that the patient doesn't fill in the form
 * in vain. The back end checks it again.
 */
const accessCodes = settings.accessCodes.split(',').map(normalizeCode).filter(Boolean);

/** Asks for an access code, and opens the registration form if the code is valid. */
export const accessCode: LongTextModifier<'Quorvela'> = (host) => ({
  defaultData: {
    primaryActionTitle: Language.get('txt748'),
    secondaryActionTitle: Language.get('txt261'),
    errorMessage: Language.get('txt376'),
    isShort: true,
  },
  getHeadingProps: () => ({ heading: Language.get('txt746') }),
  primaryAction: () => {
    const registrationcode = normalizeCode(host.state.text);
    if (accessCodes.includes(registrationcode)) {
      host.replace('FormScreen', { formType: 'Quorvela', registrationcode });
    } else {
      host.setState({ isInvalid: true });
      Keyboard.dismiss();
    }
  },
});
