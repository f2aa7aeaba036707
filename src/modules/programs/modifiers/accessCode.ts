import { Keyboard } from 'react-native';

import { settings } from '@/core/config';
import type { LongTextSettingsFactory } from '@/modules/modals/longText/types';
import { Language } from '@/texts/Language';

const normalizeCode = (code: string) => code.trim().toUpperCase();

/**
 * The app checks the access code before the form opens, so that nobody fills in the form with an invalid code. The back
 * end checks the code again.
 */
const accessCodes = settings.accessCodes.split(',').map(normalizeCode).filter(Boolean);

/** The texts and actions of the modal that asks for an access code. */
export const createAccessCodeSettings: LongTextSettingsFactory<'Quorvela'> = (screen) => ({
  defaultData: {
    primaryActionTitle: Language.get('txt748'),
    secondaryActionTitle: Language.get('txt261'),
    errorMessage: Language.get('txt376'),
    isSingleLine: true,
  },
  getHeadingProps: () => ({ heading: Language.get('txt746') }),
  primaryAction: () => {
    const registrationcode = normalizeCode(screen.state.text);
    if (accessCodes.includes(registrationcode)) {
      screen.replace('FormScreen', { formType: 'Quorvela', registrationcode });
    } else {
      screen.setState({ isInvalid: true });
      Keyboard.dismiss();
    }
  },
});
