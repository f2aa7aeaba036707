import { useNavigation } from '@react-navigation/native';

import { type AssistantParams, ScreenNames } from '@/modules/directory/routeNames';
import type { DirectoryDoctor } from '@/modules/directory/types';
import { logLine } from '@/platform/reports/crashReports';

import { type BookingExtras, showDoctorUnavailableSnackbar, tagOf, useOpenBooking } from '../booking';

/** Who sent the patient to a doctor. */
export type Origin = AssistantParams & { _referrer?: string };

function referrerOf({ professional }: DirectoryDoctor, { _referrer, _recommendedSpecializations = [] }: Origin) {
  const isRecommended = _recommendedSpecializations.some(({ specialty }) =>
    professional?.specialty?.some((own) => own.toLowerCase().includes(specialty.toLowerCase())),
  );
  return _referrer || (isRecommended ? 'CHATBOTRECOMMENDEDSPECIALTY' : undefined);
}

export function useDoctorCard(doctor: DirectoryDoctor, origin: Origin, preventBooking: boolean) {
  const navigation = useNavigation();
  const [openBooking, isOpening] = useOpenBooking();
  // An open profile may hold the assistant's filters.
  const handedOn = {
    _bookingSession: origin._bookingSession,
    _referrer: referrerOf(doctor, origin),
    filters: undefined,
  };

  return {
    isOpening,
    openProfile() {
      logLine(`ViewingDoctor: ${tagOf(doctor)}`);
      navigation.navigate(ScreenNames.DoctorProfile, { data: doctor, ...handedOn }, { merge: true, pop: true });
    },
    book(extras?: BookingExtras) {
      if (preventBooking) showDoctorUnavailableSnackbar();
      else void openBooking(doctor, { ...handedOn, ...extras });
    },
  };
}
