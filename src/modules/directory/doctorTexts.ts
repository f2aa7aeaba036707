import { fixDoctorImageURL } from '@/components/widgets/avatars/fixDoctorImageURL';
import { toInstant } from '@/core/dates/instants';
import { dateFormat, timeFormat } from '@/core/dates/patterns';
import { philToday } from '@/core/dates/philippineTime';

import { feeRangeOf } from './fees';
import type { DirectoryDoctor, DoctorUser, EASTexts, EarliestClinicSchedule } from './types';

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
  Number(since) ? new Date().getFullYear() - Number(since) : 0;

/** The earliest free hours in words; `delta` is how far the server's clock is ahead. */
export function getEASData(
  eas: EarliestClinicSchedule | undefined,
  delta?: number | null,
  isProvider = false,
): EASTexts {
  if (!eas) return {};
  const { clinic, schedule, gap } = eas;
  const day = ['Today', 'Tomorrow'][gap] ?? philToday(delta).add(gap, 'day').format(dateFormat);
  const hours = [schedule.starttime, schedule.endtime].map((time) => toInstant(time).format(timeFormat)).join('-');
  const type = (isProvider || !clinic.virtual) && schedule.scheduletype ? `\n(${schedule.scheduletype})` : '';
  return { easClinic: clinic, easFees: feeRangeOf(clinic), easDate: `${day}, ${hours}${type}` };
}
