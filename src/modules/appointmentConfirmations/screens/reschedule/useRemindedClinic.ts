import { toInstant } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useRead } from '@/core/reading/useRead';
import { isOutage } from '@/core/requests/RequestFailure';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getBlockedDatesByDoctorTag } from '@/modules/appointments/blockedDates';
import { getClosedDays } from '@/modules/directory/schedules/blockOffs';
import { clinicsByTypeFilter } from '@/modules/directory/schedules/clinicGroups';
import { NO_HOURS } from '@/modules/directory/schedules/constants';
import { adjustBookingDayToDateDay } from '@/modules/directory/schedules/weekdays';
import { getDoctorDetails } from '@/modules/queueTokens/service';
import { getMillisRange } from '@/modules/selectors/schedules/hours';

import type { ReminderStatus } from '../../schemas';
import { placeOfTime } from './preferredTimes';
import type { Params } from './useAnswers';

export const tell = (message = 'An error has occurred.') => showError(message);

/** Where a clinic has no set hours, nobody asks for midnight unawares. */
const nine = '1970-01-01T09:00:00Z';

const asKeys = (keys: (string | number)[] = []) => Object.fromEntries(keys.map((key) => [key, 1]));

/** The clinic of a reminded appointment, and when such a visit can be booked there. */
export function useRemindedClinic({ visit }: Params, { doctorinfo, clinicinfo }: ReminderStatus) {
  const isOnline = !!visit.virtualconsult;
  const usertag = doctorinfo?.usertag ?? '';
  const doctorid = String(doctorinfo?.doctorid ?? '');
  const clinicid = String(clinicinfo?.clinicid);
  const stored = useAppSelector(
    ({ DoctorPatientsList, Booking }) => DoctorPatientsList.doctors[doctorid] ?? Booking.doctorData[usertag],
  );
  const fetching = useRead(() => getDoctorDetails(usertag), [usertag], { enabled: !stored });
  // The directory may know the doctor by another tag.
  const doctor = stored ?? fetching.value;
  const clinic = doctor?.clinics?.find((each) => String(each.clinicid) === clinicid);
  const isDoctorGone = !doctor && fetching.hasFailed && !isOutage(fetching.failure);

  const blockOffs = useRead(() => getBlockedDatesByDoctorTag(usertag, doctorid), [usertag, doctorid], {
    enabled: !!doctor,
  });

  useOnBecomingTrue(isDoctorGone, () => tell('The doctor is not available at the moment.'));

  const failed = [fetching, blockOffs].find(({ isLoaded, hasFailed }) => hasFailed && !isLoaded);
  const allowedDays = asKeys(clinic?.schedule.map(({ dayofweek }) => adjustBookingDayToDateDay(dayofweek)));
  const closedDays = getClosedDays(doctor, blockOffs.value)[isOnline ? 'virtual' : 'f2f'];
  return {
    isDoctorGone,
    hasDoctor: !!doctor,
    isBookable: !!clinic && clinicsByTypeFilter(isOnline)(clinic),
    /** The visit's own hour, else the one at which the clinic opens. */
    usualTime: placeOfTime(
      visit.starttime
        ? toPhilMoment(visit.starttime)
        : toInstant(clinic?.schedule.find(getMillisRange)?.starttime ?? nine),
    ),
    rules: blockOffs.value && {
      allowedDays,
      blockedDates: asKeys(closedDays[clinicid]),
      noDaysText: clinic && NO_HOURS,
    },
    retry: failed?.refresh,
  };
}
