import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { RadioListPanel } from '@/components/modal/RadioListPanel';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { ScreenProps } from '@/core/navigation/Route';
import { StackActions } from '@/core/navigation/StackActions';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { retryWithTimeout } from '@/core/reading/retry';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { doctorNameCreator } from '@/modules/queueTokens/people/doctorName';
import { getDoctorDetails } from '@/modules/queueTokens/service';

import { ScreenNames } from '../routeNames';
import { findDoctor } from '../service';

type Params = RouteParams['Modal__ReferralSelectDoctor'];

/** In milliseconds: so long somebody may wait for a doctor's name or profile. */
const patience = 5000;

function tellOfFailure() {
  const message = 'Failed to load doctor profile. Please try again later.';
  showError(message, { fallbackToRoot: true });
}

function useReferral({ usertags, forBooking }: Params) {
  const navigation = useNavigation();
  const route = useRoute();
  const [isReady, setReady] = useState(false);
  const isOnlyOne = usertags.length === 1;

  const [choose] = useAsyncAction(async (usertag: string) => {
    if (forBooking)
      return navigation.dispatch(StackActions.replace('FormScreen', { formType: 'BookingAppointment', usertag }));
    const data = await retryWithTimeout(() => findDoctor(usertag), patience).catch(() => 'failed' as const);
    if (!(await waitForFocus(route))) return;
    if (data === 'failed') {
      if (isOnlyOne) navigation.goBack();
      tellOfFailure();
    } else if (data) navigation.dispatch(StackActions.replace(ScreenNames.DoctorProfile, { data }));
    else if (isOnlyOne) navigation.dispatch(StackActions.replace('Modal__InactiveDoctor'));
    else navigation.navigate('Modal__InactiveDoctor');
  });

  const start = useEffectEvent(async () => {
    if (isOnlyOne) return choose(usertags[0] ?? '');
    await Promise.allSettled(usertags.map((tag) => retryWithTimeout(() => getDoctorDetails(tag), patience)));
    if (usertags.some((usertag) => store.getState().Booking.doctorData[usertag])) return setReady(true);
    // Nobody could choose among rows without names.
    if (!(await waitForFocus(route))) return;
    navigation.goBack();
    tellOfFailure();
  });
  useEffect(() => void start(), []);

  return { isReady, choose };
}

/** Asks which of the doctors of a referral letter is meant. With one there is nothing to ask. */
export function Referral_SelectDoctor({ route: { params } }: ScreenProps<'Modal__ReferralSelectDoctor'>) {
  const { isReady, choose } = useReferral(params);
  const doctors = useAppSelector((state) => state.Booking.doctorData);
  const [selected, setSelected] = useState(params.selected);
  const heading = params.forBooking ? 'Choose a doctor to book with' : 'Choose a doctor to view their profile';
  const options = [...new Set(params.usertags)].map((id) => {
    const { name, provider, hideSalutation } = doctors[id] ?? {};
    return { id, label: doctorNameCreator(name, provider, hideSalutation) };
  });

  return (
    <ModalWrapper label={heading}>
      {isReady ? (
        <RadioListPanel {...{ heading, options, selected }} onSelect={setSelected} onConfirm={choose} />
      ) : (
        <ActivityIndicator size={48} color="white" />
      )}
    </ModalWrapper>
  );
}
