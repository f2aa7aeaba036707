import { Keyboard } from 'react-native';

import { settings } from '@/core/config';
import type { LongTextModifier } from '@/modules/modals/longText/types';
import { Language } from '@/texts/Language';

const inCapitals = (code: string) => code.trim().toUpperCase();

/** They only spare a patient the form: the server checks the code again. */
const accessCodes = settings.accessCodes.split(',').map(inCapitals).filter(Boolean);

export const accessCode: LongTextModifier<'Quorvela'> = (host) => ({
  defaultData: {
    primaryActionTitle: Language.get('txt748'),
    secondaryActionTitle: Language.get('txt261'),
    errorMessage: Language.get('txt376'),
    isShort: true,
  },
  getHeadingProps: () => ({ heading: Language.get('txt746') }),
  primaryAction: () => {
    const registrationcode = inCapitals(host.state.text);
    if (accessCodes.includes(registrationcode)) {
      host.replace('FormScreen', { formType: 'Quorvela', registrationcode });
    } else {
      host.setState({ isInvalid: true });
      Keyboard.dismiss();
    }
  },
});
