import { useNavigation } from '@react-navigation/native';

import { type AssistantParams, ScreenNames } from '@/modules/directory/routeNames';
import type { DirectoryDoctor } from '@/modules/directory/types';
import { logLine } from '@/platform/reports/crashReports';

import { getDoctorTag, type OptionalBookingParams, showDoctorUnavailableSnackbar, useOpenBooking } from '../booking';

/** Describes where in the app the patient found a doctor, for example in the health assistant (a chatbot). */
export type EntryPointParams = AssistantParams & { _referrer?: string };

function getEntryPoint(doctor: DirectoryDoctor, entryPointParams: EntryPointParams): string | undefined {
  const { _referrer, _recommendedSpecializations: recommendedSpecialties = [] } = entryPointParams;
  if (_referrer) return _referrer;
  const doctorSpecialties = doctor.professional?.specialty ?? [];
  const hasSpecialty = (specialty: string) =>
    doctorSpecialties.some((doctorSpecialty) => doctorSpecialty.toLowerCase().includes(specialty.toLowerCase()));
  const hasRecommendedSpecialty = recommendedSpecialties.some(({ specialty }) => hasSpecialty(specialty));
  return hasRecommendedSpecialty ? 'CHATBOTRECOMMENDEDSPECIALTY' : undefined;
}

export function useDoctorCard(doctor: DirectoryDoctor, entryPointParams: EntryPointParams, preventBooking: boolean) {
  const navigation = useNavigation();
  const [openBooking, isOpeningBooking] = useOpenBooking();
  const sharedParams = {
    _bookingSession: entryPointParams._bookingSession,
    // The booking request says where in the app the patient found the doctor.
    _referrer: getEntryPoint(doctor, entryPointParams),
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
