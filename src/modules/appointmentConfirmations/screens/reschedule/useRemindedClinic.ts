import { useEachTime } from '@/core/hooks/useEachTime';
import { useRead } from '@/core/reading/useRead';
import { isOutage } from '@/core/requests/RequestFailure';
import { tellError } from '@/core/snackbar/tell';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getBlockedDatesByDoctorTag } from '@/modules/appointments/blockedDates';
import { getAggregatedBlockoffSchedule } from '@/modules/directory/schedules/blockOffs';
import { adjustBookingDayToDateDay } from '@/modules/directory/schedules/weekdays';
import { getDoctorDetails } from '@/modules/queueTokens/service';

import type { ReminderStatus } from '../../replies';

export const tell = (message = 'An error has occurred.') => tellError(message);

const asKeys = (keys: (string | number)[] = []) => Object.fromEntries(keys.map((key) => [key, 1]));

/** The clinic of a reminded appointment, and the days on which it can be booked. */
export function useRemindedClinic({ doctorinfo, clinicinfo }: ReminderStatus) {
  const usertag = doctorinfo?.usertag ?? '';
  const doctorid = String(doctorinfo?.doctorid ?? '');
  const clinicid = String(clinicinfo?.clinicid);
  const stored = useAppSelector(
    ({ DoctorPatientsList, Booking }) => DoctorPatientsList.doctors[doctorid] ?? Booking.doctorData[usertag],
  );
  const fetching = useRead(() => getDoctorDetails(usertag), [usertag], { isWanted: !stored });
  // The directory may know the doctor by another tag.
  const doctor = stored ?? fetching.value;
  const clinic = doctor?.clinics?.find((each) => String(each.clinicid) === clinicid);
  const isDoctorGone = !doctor && fetching.hasFailed && !isOutage(fetching.failure);

  const calendar = useRead(
    async () => {
      const days = getAggregatedBlockoffSchedule(await getBlockedDatesByDoctorTag(usertag, doctorid));
      return days[clinicinfo?.virtual ? 'virtual' : 'f2f'][clinicid] ?? [];
    },
    [usertag, doctorid, clinicid, clinicinfo?.virtual],
    { isWanted: !!doctor },
  );

  useEachTime(isDoctorGone, () => tell('The doctor is not available at the moment.'));

  const failed = [fetching, calendar].find(({ isKnown, hasFailed }) => hasFailed && !isKnown);
  const allowedDays = asKeys(clinic?.schedule.map(({ dayofweek }) => adjustBookingDayToDateDay(dayofweek)));
  return {
    isDoctorGone,
    hasDoctor: !!doctor,
    isBookable: !!clinic?.visible && (clinic.virtual || clinic.onsite),
    rules: calendar.value && { allowedDays, blockedDates: asKeys(calendar.value) },
    retry: failed?.refresh,
  };
}
