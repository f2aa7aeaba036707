import { useNavigation, useRoute } from '@react-navigation/native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { logPress } from '@/core/logging/logging';
import { path } from '@/core/requests/path';
import { useAppSelector } from '@/core/store/useAppSelector';
import { isBookable } from '@/modules/directory/schedules/openingHours';
import type { Clinic, DoctorDetails } from '@/modules/queueTokens/types';
import { shareMessage } from '@/platform/sharing/share';

import { checkAndRedirect } from '../../announcement';
import {
  type ConsultType,
  getScreenParamsPayload,
  type OptionalBookingParams,
  showDoctorUnavailableSnackbar,
  useOpenBooking,
} from '../../booking';
import { AnalyticsID, ShareProfile } from '../../constants';

type ProfileParams = RouteParams['Flow__NativeBooking/DoctorProfile'];

export type ProfileActions = ReturnType<typeof useProfileActions>;

export function useProfileActions(profileParams: ProfileParams, details?: DoctorDetails) {
  const { data: doctor, _bookingSession, _referrer, filters, bookingID } = profileParams;
  const { usertag = '' } = doctor;
  const navigation = useNavigation();
  const route = useRoute();
  const [openRedirectedBooking, isOpening] = useOpenBooking();
  const isPatientBlocked = useAppSelector((state) => state.Account.details?.blockbooking?.includes(usertag));
  const hasBookableClinic = details?.clinics?.some(isBookable);
  const preventBooking = Boolean(isPatientBlocked) || !hasBookableClinic;

  /**
   * Opens the booking form. Leaves out `clinicParams` if another doctor takes the bookings, because that doctor has
   * different clinics.
   */
  function openBookingForm(bookingParams: OptionalBookingParams, clinicParams?: OptionalBookingParams) {
    const isRedirected = Boolean(doctor.BookingRedirect?.usertag);
    if (isRedirected) void openRedirectedBooking(doctor, bookingParams);
    else navigation.dispatch(getScreenParamsPayload(doctor, { ...clinicParams, ...bookingParams }));
  }

  const [seeAnnouncement] = useAsyncAction(() => checkAndRedirect(usertag, route));

  return {
    preventBooking,
    isOpening,
    seeAnnouncement,
    book(clinicItem?: Clinic, consultType?: ConsultType) {
      logPress(AnalyticsID.DoctorProfile_BookButton);
      if (preventBooking) showDoctorUnavailableSnackbar();
      else openBookingForm({ _bookingSession, _referrer, filters }, { clinicItem, consultType });
    },
    consultNow(campaignID?: string) {
      openBookingForm({ bookingID, isConsultNow: true, campaignID, filters });
    },
    async share() {
      logPress(AnalyticsID.DoctorProfile_SharePageButton);
      try {
        await shareMessage(ShareProfile.url + path`${usertag}`);
      } catch {
        // The patient has closed the share sheet, or the doctor has no tag and therefore no public page.
      }
    },
  };
}
