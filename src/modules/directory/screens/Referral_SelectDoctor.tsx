/*
 * Leads from a referral letter to a doctor's profile or to the booking form. With several doctors,
 * it first loads their names into the store and then shows them as radio options. With a single
 * doctor, it skips the choice and shows only a spinner until the next screen replaces the modal.
 * Both paths end in `openDoctor`, which also handles doctors that are missing or can't be fetched.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { RadioListPanel } from '@/components/modal/RadioListPanel';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { ScreenProps } from '@/core/navigation/Route';
import { StackActions } from '@/core/navigation/StackActions';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { retryWithTimeout } from '@/core/reading/retry';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { doctorNameCreator } from '@/modules/queueTokens/people/doctorName';
import { getDoctorDetails } from '@/modules/queueTokens/service';

import { ScreenNames } from '../routeNames';
import { findDoctor } from '../service';

type Params = RouteParams['Modal__ReferralSelectDoctor'];

const retryTimeoutMs = 5000;

const showLoadError = () =>
  showError('Failed to load doctor profile. Please try again later.', { fallbackToRoot: true });

/**
 * Fetches the names of the doctors in a referral letter. If there is only one doctor, immediately opens the doctor's
 * profile or, with `forBooking`, the booking form.
 */
function useReferral({ usertags: doctorTags, forBooking }: Params) {
  const navigation = useNavigation();
  const route = useRoute();
  // Stays false for a single doctor, so the list of options never appears in that case.
  const [isReady, setIsReady] = useState(false);
  const hasOnlyOneDoctor = doctorTags.length === 1;

  const [openDoctor] = useAsyncAction(async (doctorTag: string) => {
    if (forBooking) {
      // The form only needs the usertag, so nothing is fetched here. `replace` removes the modal,
      // so going back from the form doesn't return to it.
      const params = { formType: 'BookingAppointment', usertag: doctorTag } as const;
      return navigation.dispatch(StackActions.replace('FormScreen', params));
    }
    const fetchDoctor = retryWithTimeout(() => findDoctor(doctorTag), retryTimeoutMs);
    // Turns a rejection into a value, because the code below must tell a failed request from a
    // successful one that found no doctor.
    const doctorOrFailure = await fetchDoctor.catch(() => 'failed' as const);
    // If an incoming call covers this modal, wait until the call has ended.
    const isStillOpen = await waitUntilFocusedOrClosed(route);
    if (!isStillOpen) return;

    if (doctorOrFailure === 'failed') {
      // With one doctor there is nothing else to choose, so the modal closes. With several, it
      // stays open for another choice or a new attempt.
      if (hasOnlyOneDoctor) navigation.goBack();
      showLoadError();
    } else if (doctorOrFailure) {
      navigation.dispatch(StackActions.replace(ScreenNames.DoctorProfile, { data: doctorOrFailure }));
    } else if (hasOnlyOneDoctor) {
      navigation.dispatch(StackActions.replace('Modal__InactiveDoctor'));
    } else {
      // Keep this modal open below the notice, so that the patient can choose another doctor.
      navigation.navigate('Modal__InactiveDoctor');
    }
  });

  const start = useEffectEvent(async () => {
    // An empty list doesn't count as one doctor. It continues below, finds no names, and ends with
    // the error message.
    if (hasOnlyOneDoctor) return openDoctor(doctorTags[0] ?? '');
    // `getDoctorDetails` saves each doctor in `doctorData` in the store.
    await Promise.allSettled(
      doctorTags.map((doctorTag) => retryWithTimeout(() => getDoctorDetails(doctorTag), retryTimeoutMs)),
    );
    // Reads the store after the requests have settled, because a value from the render would not
    // contain the new doctors.
    const { doctorData } = store.getState().Booking;
    // One loaded doctor is enough to offer the choice. `allSettled` lets the other requests fail
    // without losing that doctor.
    const hasAnyName = doctorTags.some((doctorTag) => doctorData[doctorTag]);
    if (hasAnyName) return setIsReady(true);

    const isStillOpen = await waitUntilFocusedOrClosed(route);
    if (!isStillOpen) return;
    navigation.goBack();
    showLoadError();
  });
  // Runs once per opened modal. `void` drops the promise, because an effect may only return a
  // cleanup function.
  useEffect(() => void start(), []);

  return { isReady, openDoctor };
}

/** Lets the patient choose one of the doctors in a referral letter. */
export function Referral_SelectDoctor({ route: { params } }: ScreenProps<'Modal__ReferralSelectDoctor'>) {
  const { isReady, openDoctor } = useReferral(params);
  const doctorData = useAppSelector((state) => state.Booking.doctorData);
  const [selectedDoctorTag, setSelectedDoctorTag] = useState(params.selected);
  const heading = params.forBooking ? 'Choose a doctor to book with' : 'Choose a doctor to view their profile';
  // The tag is the option's id, so a doctor who is listed twice must appear only once.
  const uniqueDoctorTags = [...new Set(params.usertags)];
  const options = uniqueDoctorTags.map((doctorTag) => {
    // A doctor whose details didn't load still gets an option, with an undefined name passed to
    // `doctorNameCreator`.
    const { name, provider: isProvider, hideSalutation: hideTitle } = doctorData[doctorTag] ?? {};
    return { id: doctorTag, label: doctorNameCreator(name, isProvider, hideTitle) };
  });

  return (
    <ModalWrapper label={heading}>
      {isReady ? (
        <RadioListPanel
          heading={heading}
          options={options}
          selected={selectedDoctorTag}
          onSelect={setSelectedDoctorTag}
          onConfirm={(doctorTag) => openDoctor(doctorTag)}
        />
      ) : (
        <ActivityIndicator size={48} color="white" />
      )}
    </ModalWrapper>
  );
}
