import { useNavigation, useRoute } from '@react-navigation/native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { logPress } from '@/core/logging/logging';
import { path } from '@/core/requests/path';
import { useAppSelector } from '@/core/store/useAppSelector';
import { isBookable } from '@/modules/directory/schedules/openHours';
import type { Clinic, DoctorDetails } from '@/modules/queueTokens/types';
import { shareMessage } from '@/platform/sharing/share';

import { checkAndRedirect } from '../../announcement';
import {
  type BookingExtras,
  type ConsultType,
  getScreenParamsPayload,
  showDoctorUnavailableSnackbar,
  useOpenBooking,
} from '../../booking';
import { AnalyticsID, ShareProfile } from '../../constants';

type ProfileParams = RouteParams['Flow__NativeBooking/DoctorProfile'];

export type ProfileActions = ReturnType<typeof useProfileActions>;

export function useProfileActions(params: ProfileParams, details?: DoctorDetails) {
  const { data: doctor, _bookingSession, _referrer, filters, bookingID } = params;
  const { usertag = '' } = doctor;
  const navigation = useNavigation();
  const route = useRoute();
  const [openElsewhere, isOpening] = useOpenBooking();
  const isBlocked = useAppSelector((state) => state.Account.details?.blockbooking?.includes(usertag));
  const preventBooking = Boolean(isBlocked) || !details?.clinics?.some(isBookable);

  /** The clinic is this doctor's, and means nothing to whoever else takes the booking. */
  function openForm(extras: BookingExtras, place?: BookingExtras) {
    if (doctor.BookingRedirect?.usertag) void openElsewhere(doctor, extras);
    else navigation.dispatch(getScreenParamsPayload(doctor, { ...place, ...extras }));
  }

  const [seeAnnouncement] = useAsyncAction(() => checkAndRedirect(usertag, route));

  return {
    preventBooking,
    isOpening,
    seeAnnouncement,
    book(clinicItem?: Clinic, consultType?: ConsultType) {
      logPress(AnalyticsID.DoctorProfile_BookButton);
      if (preventBooking) showDoctorUnavailableSnackbar();
      else openForm({ _bookingSession, _referrer, filters }, { clinicItem, consultType });
    },
    consultNow: (campaignID?: string) => openForm({ bookingID, isConsultNow: true, campaignID, filters }),
    async share() {
      logPress(AnalyticsID.DoctorProfile_SharePageButton);
      try {
        await shareMessage(ShareProfile.url + path`${usertag}`);
      } catch {
        // The patient closed the sheet, or there is no page to share.
      }
    },
  };
}
