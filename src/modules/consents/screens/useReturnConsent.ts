import { useNavigation } from '@react-navigation/native';

import { returnTo } from '@/core/navigation/returnTo';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import type { ConsentParams, ConsentResult } from '../types';

/** These routes need the patient's consent. For other routes, the consent screen only shows a document to read. */
const routesRequiringConsent = ['OTPScreen', 'Flow__Appointments/ApptConfirmationIntermediary'];

/** Returns the patient's choice to the previous screen, which then opens the route that needs the consent. */
export function useReturnConsent({
  for: nextRouteName = '',
  prevState: previousRoute,
  token: recordToken = '',
}: ConsentParams) {
  const navigation = useNavigation();

  const returnConsent = (viewType: ConsentResult['viewType']) => {
    // Ignore a second press while the screen is closing.
    if (!navigation.isFocused()) return;
    const isOnlyShowingDocument = !routesRequiringConsent.includes(nextRouteName);
    if (isOnlyShowingDocument) return navigation.goBack();
    if (viewType === 'consentAccepted') store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent(recordToken));
    const hasReturned = returnTo(previousRoute, { token: recordToken, viewType });
    if (!hasReturned) navigation.goBack();
  };
  return { accept: () => returnConsent('consentAccepted'), deny: () => returnConsent('consentDenied') };
}
