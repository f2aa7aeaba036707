import { toInstant } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { adjustBookingDayToDateDay } from '@/core/dates/weekdays';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useQuery } from '@/core/reading/useQuery';
import { isOutage } from '@/core/requests/RequestFailure';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getBlockedDatesByDoctorTag } from '@/modules/appointments/blockedDates';
import { getClosedDays } from '@/modules/directory/schedules/blockOffs';
import { clinicsByTypeFilter } from '@/modules/directory/schedules/clinicGroups';
import { NO_HOURS } from '@/modules/directory/schedules/constants';
import { getDoctorDetails } from '@/modules/queueTokens/service';
import type { Clinic } from '@/modules/queueTokens/types';
import { getMillisRange } from '@/modules/selectors/schedules/hours';

import type { Reminder } from '../../schemas';
import { getOptionIndex } from './preferredTimes';
import type { Params } from './useReminderResponse';

/** The time that is preselected for the new appointment if the clinic has no opening hours. */
const fallbackTime = '1970-01-01T09:00:00Z';

/** Converts weekdays or dates to the format of `FlashCalendar`, such as `{ 0: 1 }` or `{ '2024-05-01': 1 }`. */
const createLookup = (weekdaysOrDates: (string | number)[] = []) =>
  Object.fromEntries(weekdaysOrDates.map((weekdayOrDate) => [weekdayOrDate, 1]));

/** Loads the clinic that has sent the reminder, and returns the days to which the patient can move the appointment. */
export function useRemindedClinic({ visit: appointment }: Params, { doctorinfo, clinicinfo }: Reminder) {
  const isOnlineConsultation = !!appointment.virtualconsult;
  const usertag = doctorinfo?.usertag ?? '';
  const doctorID = String(doctorinfo?.doctorid ?? '');
  const clinicID = String(clinicinfo?.clinicid);
  const storedDoctor = useAppSelector(
    ({ DoctorPatientsList, Booking }) => DoctorPatientsList.doctors[doctorID] ?? Booking.doctorData[usertag],
  );
  const doctorQuery = useQuery(() => getDoctorDetails(usertag), [usertag], { enabled: !storedDoctor });
  // The store saves the fetched doctor under the `profiletag` of the response. If this differs from `usertag`,
  // `storedDoctor` stays missing, so use the response.
  const doctor = storedDoctor ?? doctorQuery.value;
  const isDoctorMissing = !doctor && doctorQuery.hasFailed && !isOutage(doctorQuery.failure);

  const blockedDatesQuery = useQuery(() => getBlockedDatesByDoctorTag(usertag, doctorID), [usertag, doctorID], {
    enabled: !!doctor,
  });
  useOnBecomingTrue(isDoctorMissing, () => showError('The doctor is not available at the moment.'));
  const failedQuery = [doctorQuery, blockedDatesQuery].find(({ isLoaded, hasFailed }) => hasFailed && !isLoaded);

  const clinic = doctor?.clinics?.find(({ clinicid }) => String(clinicid) === clinicID);
  const allowedDays = createLookup(clinic?.schedule.map(({ dayofweek }) => adjustBookingDayToDateDay(dayofweek)));
  const { virtual: onlineClosedDaysByClinic, f2f: onSiteClosedDaysByClinic } = getClosedDays(
    doctor,
    blockedDatesQuery.value,
  );
  const closedDaysByClinic = isOnlineConsultation ? onlineClosedDaysByClinic : onSiteClosedDaysByClinic;
  const defaultTime = appointment.starttime ? toPhilMoment(appointment.starttime) : getOpeningTime(clinic);
  return {
    isDoctorMissing,
    isDoctorLoaded: !!doctor,
    isBookable: !!clinic && clinicsByTypeFilter(isOnlineConsultation)(clinic),
    /** An index of `PreferredTimeOptions`. */
    defaultTimeIndex: getOptionIndex(defaultTime),
    calendarRules: blockedDatesQuery.value && {
      allowedDays,
      blockedDates: createLookup(closedDaysByClinic[clinicID]),
      noDaysText: clinic && NO_HOURS,
    },
    retry: failedQuery?.refresh,
  };
}

function getOpeningTime(clinic?: Clinic) {
  const firstOpeningHours = clinic?.schedule.find((hours) => getMillisRange(hours) !== undefined);
  return toInstant(firstOpeningHours?.starttime ?? fallbackTime);
}
