import { useNavigation } from '@react-navigation/native';

import { returnTo } from '@/core/navigation/returnTo';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import type { ConsentParams, ConsentResult } from '../types';

/** The flows that act for one patient record, by route name. Any other only has the form read. */
const askers = ['OTPScreen', 'Flow__Appointments/ApptConfirmationIntermediary'];

/** Notes the consent for the record, and tells the screen that asked. */
export function useReturnConsent({ for: asker = '', prevState, token = '' }: ConsentParams) {
  const navigation = useNavigation();

  const answer = (viewType: ConsentResult['viewType']) => {
    // A second press can come while the screen closes.
    if (!navigation.isFocused()) return;
    if (!askers.includes(asker)) return navigation.goBack();
    if (viewType === 'consentAccepted') store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent(token));
    if (!returnTo(prevState, { token, viewType })) navigation.goBack();
  };
  return { accept: () => answer('consentAccepted'), deny: () => answer('consentDenied') };
}
