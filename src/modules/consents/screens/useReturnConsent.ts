import { useNavigation } from '@react-navigation/native';

import { returnTo } from '@/core/navigation/returnTo';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import type { ConsentParams, ConsentResult } from '../types';

/**
 * These routes need the consent for a patient record. On all other routes, the screen only shows the consent document.
 */
const routesRequiringConsent = ['OTPScreen', 'Flow__Appointments/ApptConfirmationIntermediary'];

/**
 * Saves the consent for the patient record, and returns the result to the screen that has opened the consent screen.
 */
export function useReturnConsent({ for: routeName = '', prevState: previousRoute, token = '' }: ConsentParams) {
  const navigation = useNavigation();

  const returnConsent = (viewType: ConsentResult['viewType']) => {
    // The patient may press a button again while the screen is closing.
    if (!navigation.isFocused()) return;
    if (!routesRequiringConsent.includes(routeName)) return navigation.goBack();
    if (viewType === 'consentAccepted') store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent(token));
    const hasReturned = returnTo(previousRoute, { token, viewType });
    if (!hasReturned) navigation.goBack();
  };
  return { accept: () => returnConsent('consentAccepted'), deny: () => returnConsent('consentDenied') };
}
