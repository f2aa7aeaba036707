import { useAsk } from '@/core/navigation/useAsk';
import { store } from '@/core/store/store';
import { ScreenNames } from '@/modules/accounts/routes';

type ConsentAnswer = { viewType: 'consentAccepted' | 'consentDenied' };

/** Asks for the patient's consent to the use of a record, unless it was given before. */
export function useConsent() {
  const ask = useAsk<ConsentAnswer>('viewType');
  return async (token: string): Promise<ConsentAnswer['viewType'] | undefined> => {
    if (store.getState().DoctorPatientsList.consents[token]) return 'consentAccepted';
    const { viewType } = await ask('Flow__Consent/ConsentAcknowledgeV2', (prevState) => {
      return { for: ScreenNames.OTPScreen, prevState, token };
    });
    return viewType;
  };
}
