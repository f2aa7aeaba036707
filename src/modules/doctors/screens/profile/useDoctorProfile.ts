import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { useQuery } from '@/core/reading/useQuery';
import { isOutage } from '@/core/requests/RequestFailure';
import { fetchEarliestSchedule } from '@/modules/directory/provider/doctorLookups';
import type { DirectoryDoctor } from '@/modules/directory/types';
import { getDoctorDetails } from '@/modules/queueTokens/service';

/**
 * Fetches the doctor's earliest available schedule, and the details that are missing in search results. If the doctor
 * takes no bookings, replaces the profile with a notice.
 */
export function useDoctorProfile({ usertag = '', professional }: DirectoryDoctor) {
  const screenActions = useScreenActions();
  const detailsQuery = useQuery(() => getDoctorDetails(usertag), [usertag]);
  const { value: details, isLoaded, hasFailed, failure, refresh } = detailsQuery;
  // The back end rejects the request if the doctor is unknown.
  const isDoctorUnknown = hasFailed && !isOutage(failure);
  const isInactive = details?.bookable === false || isDoctorUnknown;
  const specializations = professional?.specialty;
  useOnBecomingTrue(isInactive, () => screenActions.replace('Modal__InactiveDoctor', { specializations }));

  // `today` is a dependency, because the earliest schedule can change every day.
  const today = usePhilippineDay();
  const earliestScheduleQuery = useQuery(() => fetchEarliestSchedule(usertag), [usertag, today], {
    enabled: isLoaded && !isInactive,
  });
  // Until `Modal__InactiveDoctor` has replaced the profile, the profile shows neither details nor an error.
  if (isInactive) return { details: undefined, hasFailed: false, refresh, earliestScheduleQuery };
  return { details, hasFailed, refresh, earliestScheduleQuery };
}

export type EarliestScheduleQuery = ReturnType<typeof useDoctorProfile>['earliestScheduleQuery'];
