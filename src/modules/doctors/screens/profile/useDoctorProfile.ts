import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { useRead } from '@/core/reading/useRead';
import { isOutage } from '@/core/requests/RequestFailure';
import { fetchEarliestSchedule } from '@/modules/directory/provider/lookups';
import type { DirectoryDoctor } from '@/modules/directory/types';
import { getDoctorDetails } from '@/modules/queueTokens/service';

/** Fetches what the directory's record lacks. The profile of a doctor who takes no bookings gives way to a notice. */
export function useDoctorProfile({ usertag = '', professional }: DirectoryDoctor) {
  const ownScreen = useOwnScreen();
  const { value, isLoaded, hasFailed, failure, refresh } = useRead(() => getDoctorDetails(usertag), [usertag]);
  const isInactive = value?.bookable === false || (hasFailed && !isOutage(failure));
  const specializations = professional?.specialty;
  useOnBecomingTrue(isInactive, () => ownScreen.replace('Modal__InactiveDoctor', { specializations }));

  const today = usePhilippineDay();
  // Each day has its own.
  const earliest = useRead(() => fetchEarliestSchedule(usertag), [usertag, today], {
    enabled: isLoaded && !isInactive,
  });
  return { details: isInactive ? undefined : value, hasFailed: hasFailed && !isInactive, refresh, earliest };
}

export type EarliestReading = ReturnType<typeof useDoctorProfile>['earliest'];
