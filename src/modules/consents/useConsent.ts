import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';
import { store } from '@/core/store/store';

import { ScreenNames } from './routeNames';
import type { ConsentParams, ConsentResult } from './types';

/**
 * Asks for the patient's consent before a record is claimed, unless it was given before:
 * `if ((await getConsent(token)) !== 'consentAccepted') return;`
 */
export function useConsent() {
  const ask = useNavigateForResult<ConsentResult>('viewType');
  return async (token: string): Promise<ConsentResult['viewType'] | undefined> => {
    if (store.getState().DoctorPatientsList.consents[token]) return 'consentAccepted';
    const question = (prevState: ConsentParams['prevState']): ConsentParams => ({ for: 'OTPScreen', prevState, token });
    const { viewType } = await ask(ScreenNames.ConsentAcknowledgeV2, question);
    return viewType;
  };
}
