import { CommonActions, type NavigationAction, useNavigation } from '@react-navigation/native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { showError } from '@/core/snackbar/showMessage';
import type { BookingFormFilters, DirectoryDoctor } from '@/modules/directory/types';
import { getDoctorDetails } from '@/modules/queueTokens/service';
import type { Clinic } from '@/modules/queueTokens/types';

export type ConsultType = 'virtualconsult' | 'clinicvisit';

export type OptionalBookingParams = {
  _bookingSession?: string;
  _referrer?: string;
  isConsultNow?: boolean;
  campaignID?: string;
  bookingID?: string;
  clinicItem?: Clinic;
  consultType?: ConsultType;
  fromSearch?: boolean;
  /** The search filters of the health assistant (a chatbot). These filters replace the patient's own filters. */
  filters?: BookingFormFilters;
};

export const showDoctorUnavailableSnackbar = () =>
  showError('Doctor is currently unavailable.', { fallbackToRoot: true });

/**
 * Creates the action that opens the booking form for a doctor. Without a doctor, returns an action that has no effect.
 */
export function getScreenParamsPayload(
  doctor?: { usertag?: string },
  optionalParams: OptionalBookingParams = {},
): NavigationAction {
  if (!doctor) return CommonActions.setParams({});
  const params = { usertag: doctor.usertag, formType: 'BookingAppointment', fromSearch: true, ...optionalParams };
  return CommonActions.navigate('FormScreen', params, { pop: true });
}

/** Returns the tag that identifies a doctor in requests and among the saved doctors. */
export const getDoctorTag = ({ usertag, profiletag }: DirectoryDoctor): string => usertag || profiletag || '';

/** The doctor whose booking button was pressed last. All buttons share this value, so it can't be a ref. */
let lastPressedUsertag = '';

/** Returns `[openBookingForm, isOpening]`. `openBookingForm` fetches the doctor's details before it opens the form. */
export function useOpenBooking() {
  const navigation = useNavigation();
  const isMounted = useIsMounted();
  const openBookingForm = async (doctor: DirectoryDoctor, formParams: OptionalBookingParams) => {
    const usertag = doctor.BookingRedirect?.usertag || getDoctorTag(doctor);
    lastPressedUsertag = usertag;
    // `getDoctorDetails` saves the details in the store for the form. If it fails, the form fetches them itself.
    await getDoctorDetails(usertag).catch(() => {});

    const wasOtherDoctorPressed = lastPressedUsertag !== usertag;
    const isScreenFocused = isMounted() && navigation.isFocused();
    if (wasOtherDoctorPressed || !isScreenFocused) return;
    navigation.dispatch(getScreenParamsPayload({ usertag }, formParams));
  };
  return useAsyncAction(openBookingForm);
}
