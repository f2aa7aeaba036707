import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';
import { store } from '@/core/store/store';

import { ScreenNames } from './routeNames';
import type { ConsentResult } from './types';

/**
 * Returns a function that asks whether the patient consents to online consultations, before a patient record is added
 * to the account. If the patient has already consented for this record, the function doesn't ask again.
 */
export function useConsent() {
  const openForResult = useNavigateForResult<ConsentResult>('viewType');
  return async (recordToken: string): Promise<ConsentResult['viewType'] | undefined> => {
    const hasConsented = store.getState().DoctorPatientsList.consents[recordToken];
    if (hasConsented) return 'consentAccepted';
    const { viewType } = await openForResult(ScreenNames.ConsentAcknowledgeV2, (currentRoute) => ({
      // "OTPScreen" opens after the consent. Without its name, the consent screen would only show the document.
      for: 'OTPScreen',
      prevState: currentRoute,
      token: recordToken,
    }));
    return viewType;
  };
}
