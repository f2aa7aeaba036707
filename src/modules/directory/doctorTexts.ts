import { fixDoctorImageURL } from '@/components/widgets/avatars/fixDoctorImageURL';
import { getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import { formatVisitDay, withTimezoneNote } from '@/core/dates/philippineTime';
import { formatHours } from '@/modules/selectors/schedules/hours';

import type { DirectoryDoctor, DoctorUser, EarliestClinicSchedule } from './types';

const joined = (parts: (string | undefined)[], separator: string) => parts.filter(Boolean).join(separator);

/** Name and picture of a doctor of the directory. A whole name that the directory gives stands as it is. */
export function bookingUserMaker(doctor: DirectoryDoctor, addDr = true, withSpecialty = false): DoctorUser {
  const parts = joined([doctor.firstname, doctor.middlename, doctor.lastname], ' ');
  const name = doctor.name || (parts && addDr && !doctor.provider ? `Dr. ${parts}` : parts);
  const id = doctor.uri || doctor.usertag;
  return {
    _id: id,
    id,
    name: withSpecialty && doctor.specialty ? `${name} (${doctor.specialty})` : name,
    avatar: fixDoctorImageURL(doctor.image) ?? '',
  };
}

/** "MD, FPCP - Internal Medicine" */
export const specialtiesToString = (mainspecialty?: string, title = ''): string =>
  joined([title.replace(/\s+/g, ' ').trim(), mainspecialty], ' - ');

export const computeYrsExperience = (since?: string | number): number =>
  Number(since) ? getPhilippineToday().year() - Number(since) : 0;

/** The earliest free hours in words; empty once their day is over. `today` is "YYYY-MM-DD". */
export function formatEarliestSchedule(
  eas: EarliestClinicSchedule | undefined,
  today: string,
  isProvider = false,
): string {
  if (!eas || !(eas.day >= today)) return '';
  const { clinic, schedule } = eas;
  const date = toInstant(eas.day);
  const near = ['Today', 'Tomorrow'][date.diff(toInstant(today), 'day')];
  const day = near ? formatVisitDay(date, near, dateFormat) : date.format(dateFormat);
  const hours = withTimezoneNote(formatHours(schedule, '-'), date);
  const type = (isProvider || !clinic.virtual) && schedule.scheduletype ? `\n(${schedule.scheduletype})` : '';
  return joined([day, hours], ', ') + type;
}
