import { fixDoctorImageURL } from '@/components/widgets/avatars/fixDoctorImageURL';
import { getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import { formatAppointmentDay, withTimezoneNote } from '@/core/dates/philippineTime';
import { formatHours } from '@/modules/selectors/schedules/hours';

import type { DirectoryDoctor, DoctorUser, EarliestClinicSchedule } from './types';

const joinNonEmpty = (texts: (string | undefined)[], separator: string): string =>
  texts.filter(Boolean).join(separator);

function createName(doctor: DirectoryDoctor, shouldAddDr: boolean): string {
  if (doctor.name) return doctor.name;
  const joinedName = joinNonEmpty([doctor.firstname, doctor.middlename, doctor.lastname], ' ');
  const isOrganization = Boolean(doctor.provider);
  const needsDrTitle = shouldAddDr && Boolean(joinedName) && !isOrganization;
  return needsDrTitle ? `Dr. ${joinedName}` : joinedName;
}

/** Returns the name and the picture of a doctor or a provider (an organization such as a laboratory). */
export function bookingUserMaker(doctor: DirectoryDoctor, shouldAddDr = true, shouldAddSpecialty = false): DoctorUser {
  const name = createName(doctor, shouldAddDr);
  const needsSpecialty = shouldAddSpecialty && doctor.specialty;
  const { uri: directoryId, usertag } = doctor;
  const id = directoryId || usertag;
  return {
    _id: id,
    id,
    name: needsSpecialty ? `${name} (${doctor.specialty})` : name,
    avatar: fixDoctorImageURL(doctor.image) ?? '',
  };
}

/** Formats a doctor's title and specialty as "MD, FPCP - Internal Medicine". */
export function specialtiesToString(mainSpecialty?: string, title = ''): string {
  const trimmedTitle = title.replace(/\s+/g, ' ').trim();
  return joinNonEmpty([trimmedTitle, mainSpecialty], ' - ');
}

export function computeYrsExperience(practicingSince?: string | number): number {
  const firstYear = Number(practicingSince);
  return firstYear ? getPhilippineToday().year() - firstYear : 0;
}

/** Formats a doctor's earliest opening hours as "Today, 9:00 AM-1:30 PM". `today` is a date such as "2024-03-07". */
export function formatEarliestSchedule(
  earliestSchedule: EarliestClinicSchedule | undefined,
  today: string,
  isProvider = false,
): string {
  if (!earliestSchedule) return '';
  const { clinic, schedule, day } = earliestSchedule;
  const isUpcoming = day >= today;
  if (!isUpcoming) return '';

  const date = toInstant(day);
  const daysFromToday = date.diff(toInstant(today), 'day');
  const relativeDay = ['Today', 'Tomorrow'][daysFromToday];
  const dayText = relativeDay ? formatAppointmentDay(date, relativeDay, dateFormat) : date.format(dateFormat);
  const hoursText = withTimezoneNote(formatHours(schedule, '-'), date);
  const showsType = isProvider || !clinic.virtual;
  const typeLine = showsType && schedule.scheduletype ? `\n(${schedule.scheduletype})` : '';
  return joinNonEmpty([dayText, hoursText], ', ') + typeLine;
}
