import { CommonActions, type NavigationAction, useNavigation } from '@react-navigation/native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { showError } from '@/core/snackbar/showMessage';
import type { DirectoryDoctor, SearchedFor } from '@/modules/directory/types';
import { getDoctorDetails } from '@/modules/queueTokens/service';
import type { Clinic } from '@/modules/queueTokens/types';

export type ConsultType = 'virtualconsult' | 'clinicvisit';

/** What the booking form can be told besides the doctor. */
export type BookingExtras = {
  _bookingSession?: string;
  _referrer?: string;
  isConsultNow?: boolean;
  campaignID?: string;
  bookingID?: string;
  clinicItem?: Clinic;
  consultType?: ConsultType;
  fromSearch?: boolean;
  /** Of the health assistant's search, which leaves the patient's own filters alone. */
  filters?: SearchedFor;
};

export const showDoctorUnavailableSnackbar = () =>
  showError('Doctor is currently unavailable.', { fallbackToRoot: true });

/** The action that opens the booking form for a doctor of the directory; without one it changes nothing. */
export function getScreenParamsPayload(doctor?: { usertag?: string }, extras: BookingExtras = {}): NavigationAction {
  if (!doctor) return CommonActions.setParams({});
  const params = { usertag: doctor.usertag, formType: 'BookingAppointment', fromSearch: true, ...extras };
  return CommonActions.navigate('FormScreen', params, { pop: true });
}

/** Under which a doctor is viewed and saved. */
export const tagOf = ({ usertag, profiletag }: DirectoryDoctor): string => usertag || profiletag || '';

let lastPressed = '';

/**
 * Fetches the details of whoever takes a doctor's bookings, where the form looks for them, and opens the form: also
 * after a failure, but not once the patient has gone elsewhere or pressed another doctor's button. Also tells whether
 * it is at work.
 */
export function useOpenBooking() {
  const navigation = useNavigation();
  const isMounted = useIsMounted();
  return useAsyncAction(async (doctor: DirectoryDoctor, extras: BookingExtras) => {
    const usertag = doctor.BookingRedirect?.usertag || tagOf(doctor);
    lastPressed = usertag;
    await getDoctorDetails(usertag).catch(() => {});
    if (usertag === lastPressed && isMounted() && navigation.isFocused())
      navigation.dispatch(getScreenParamsPayload({ usertag }, extras));
  });
}
