import { useEffect, useEffectEvent, useState } from 'react';

import { useStillOpen } from '@/core/hooks/useStillOpen';
import { tellError } from '@/core/snackbar/tell';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getBlockedDatesByDoctorTag } from '@/modules/appointments/blockedDates';
import { getAggregatedBlockoffSchedule } from '@/modules/directory/schedules/blockOffs';
import { adjustBookingDayToDateDay } from '@/modules/directory/schedules/weekdays';
import { getDoctorDetails } from '@/modules/queueTokens/service';
import type { DoctorDetails } from '@/modules/queueTokens/types';

import type { ReminderStatus } from '../../replies';

export const tell = (message = 'An error has occurred.') => tellError(message);

const asKeys = (keys: (string | number)[] = []) => Object.fromEntries(keys.map((key) => [key, 1]));

/** The clinic of a reminded appointment, and the days on which it can be booked. */
export function useRemindedClinic({ doctorinfo, clinicinfo }: ReminderStatus, onNoDoctor: () => void) {
  const usertag = doctorinfo?.usertag ?? '';
  const doctorid = String(doctorinfo?.doctorid ?? '');
  const clinicid = String(clinicinfo?.clinicid);
  const stored = useAppSelector(
    ({ DoctorPatientsList, Booking }) => DoctorPatientsList.doctors[doctorid] ?? Booking.doctorData[usertag],
  );
  // The directory may know the doctor by another tag.
  const [fetched, setFetched] = useState<DoctorDetails>();
  const doctor = stored ?? fetched;
  const hasDoctor = !!doctor;
  const clinic = doctor?.clinics?.find((each) => String(each.clinicid) === clinicid);
  const stillOpen = useStillOpen();
  const [blocked, setBlocked] = useState<string[] | 'failed'>();

  async function loadCalendar() {
    setBlocked(undefined);
    try {
      const days = getAggregatedBlockoffSchedule(await getBlockedDatesByDoctorTag(usertag, doctorid));
      setBlocked(days[clinicinfo?.virtual ? 'virtual' : 'f2f'][clinicid] ?? []);
    } catch {
      setBlocked('failed');
      if (stillOpen()) tell();
    }
  }

  const load = useEffectEvent((isKnown: boolean) => {
    if (isKnown) return void loadCalendar();
    getDoctorDetails({
      doctorTag: usertag,
      success: setFetched,
      catch: () => {
        onNoDoctor();
        if (stillOpen()) tell('The doctor is not available at the moment.');
      },
    });
  });
  useEffect(() => load(hasDoctor), [hasDoctor]);

  const allowedDays = asKeys(clinic?.schedule.map(({ dayofweek }) => adjustBookingDayToDateDay(dayofweek)));
  return {
    hasDoctor,
    isBookable: !!clinic?.visible && (clinic.virtual || clinic.onsite),
    rules: Array.isArray(blocked) ? { allowedDays, blockedDates: asKeys(blocked) } : undefined,
    retry: blocked === 'failed' ? loadCalendar : undefined,
  };
}
