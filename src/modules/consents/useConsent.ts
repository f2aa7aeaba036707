import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';
import { store } from '@/core/store/store';

import { ScreenNames } from './routeNames';
import type { ConsentResult } from './types';

/**
 * Returns a function that asks for the patient's consent. Call the function before the patient claims a patient record
 * (proves that the record is theirs): `if ((await getConsent(token)) !== 'consentAccepted') return;`. If the patient
 * has already consented for this record, the consent screen doesn't open.
 */
export function useConsent() {
  const openForResult = useNavigateForResult<ConsentResult>('viewType');
  return async (token: string): Promise<ConsentResult['viewType'] | undefined> => {
    const hasConsented = store.getState().DoctorPatientsList.consents[token];
    if (hasConsented) return 'consentAccepted';
    const { viewType } = await openForResult(ScreenNames.ConsentAcknowledgeV2, (currentRoute) => ({
      // The screen that needs the consent. There, the patient claims the record with a one-time code.
      for: 'OTPScreen',
      // The consent screen returns to this route, with the patient's answer as `viewType`.
      prevState: currentRoute,
      token,
    }));
    return viewType;
  };
}
