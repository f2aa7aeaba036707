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
    // After the consent, the caller opens this screen, on which the patient adds the record.
    const routeRequiringConsent = 'OTPScreen';
    const { viewType } = await openForResult(ScreenNames.ConsentAcknowledgeV2, (currentRoute) => ({
      // Without this param, the consent screen would only show the document, and return no choice.
      for: routeRequiringConsent,
      prevState: currentRoute,
      token: recordToken,
    }));
    return viewType;
  };
}
