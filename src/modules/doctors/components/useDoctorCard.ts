import { useNavigation } from '@react-navigation/native';

import { type AssistantParams, ScreenNames } from '@/modules/directory/routeNames';
import type { DirectoryDoctor } from '@/modules/directory/types';
import { logLine } from '@/platform/reports/crashReports';

import { getDoctorTag, type OptionalBookingParams, showDoctorUnavailableSnackbar, useOpenBooking } from '../booking';

/** Describes how the patient found a doctor, for example with the health assistant (a chatbot). */
export type ReferrerParams = AssistantParams & { _referrer?: string };

function getReferrer(doctor: DirectoryDoctor, referrerParams: ReferrerParams): string | undefined {
  const { _referrer, _recommendedSpecializations: recommendedSpecialties = [] } = referrerParams;
  if (_referrer) return _referrer;
  const doctorSpecialties = doctor.professional?.specialty ?? [];
  const hasSpecialty = (specialty: string) =>
    doctorSpecialties.some((doctorSpecialty) => doctorSpecialty.toLowerCase().includes(specialty.toLowerCase()));
  const hasRecommendedSpecialty = recommendedSpecialties.some(({ specialty }) => hasSpecialty(specialty));
  return hasRecommendedSpecialty ? 'CHATBOTRECOMMENDEDSPECIALTY' : undefined;
}

export function useDoctorCard(doctor: DirectoryDoctor, referrerParams: ReferrerParams, preventBooking: boolean) {
  const navigation = useNavigation();
  const [openBooking, isOpeningBooking] = useOpenBooking();
  const sharedParams = {
    _bookingSession: referrerParams._bookingSession,
    _referrer: getReferrer(doctor, referrerParams),
  };

  return {
    isOpening: isOpeningBooking,
    openProfile() {
      logLine(`ViewingDoctor: ${getDoctorTag(doctor)}`);
      // If the profile is already open, `merge: true` keeps its old params. Remove the old filters.
      const profileParams = { data: doctor, ...sharedParams, filters: undefined };
      navigation.navigate(ScreenNames.DoctorProfile, profileParams, { merge: true, pop: true });
    },
    book(formParams?: OptionalBookingParams) {
      if (preventBooking) showDoctorUnavailableSnackbar();
      else void openBooking(doctor, { ...sharedParams, ...formParams });
    },
  };
}
