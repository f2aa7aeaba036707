import { useAsk } from '@/core/navigation/useAsk';
import { store } from '@/core/store/store';

import { ScreenNames } from './routeNames';
import type { ConsentAnswer, ConsentParams } from './types';

/**
 * Asks for the patient's consent before the app acts for a record, unless it was given before. `asker` is the route name
 * of the flow: `if ((await getConsent(token)) !== 'consentAccepted') return;`
 */
export function useConsent(asker: string) {
  const ask = useAsk<ConsentAnswer>('viewType');
  return async (token: string): Promise<ConsentAnswer['viewType'] | undefined> => {
    if (store.getState().DoctorPatientsList.consents[token]) return 'consentAccepted';
    const question = (prevState: ConsentParams['prevState']): ConsentParams => ({ for: asker, prevState, token });
    const { viewType } = await ask(ScreenNames.ConsentAcknowledgeV2, question);
    return viewType;
  };
}
