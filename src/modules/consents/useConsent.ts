import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';
import { store } from '@/core/store/store';

import { ScreenNames } from './routeNames';
import type { ConsentResult } from './types';

/**
 * Returns a function that asks the patient to consent to online consultations, unless the patient has already consented
 * for this patient record. Call the function before the patient adds ("claims") the record to the account.
 */
export function useConsent() {
  const openForResult = useNavigateForResult<ConsentResult>('viewType');
  return async (token: string): Promise<ConsentResult['viewType'] | undefined> => {
    const hasConsented = store.getState().DoctorPatientsList.consents[token];
    if (hasConsented) return 'consentAccepted';
    const { viewType } = await openForResult(ScreenNames.ConsentAcknowledgeV2, (currentRoute) => ({
      for: 'OTPScreen',
      prevState: currentRoute,
      token,
    }));
    return viewType;
  };
}
