import type { Time } from '@/core/dates/instants';
import { toPhilMoment, withTimezoneNote } from '@/core/dates/philippineTime';
import { adjustDateDayToBookingDay } from '@/core/dates/weekdays';
import type { ScheduleEntry } from '@/modules/queueTokens/types';
import { compareByStart, formatHours } from '@/modules/selectors/schedules/hours';

/** Returns a clinic's opening hours on the day of `date` in Philippine time, such as ["9:00 AM to 12:00 PM"]. */
export function getScheduleOfDay(schedule: ScheduleEntry[] | undefined, date: Time, separator = ' to '): string[] {
  const weekday = adjustDateDayToBookingDay(toPhilMoment(date).day());
  const entriesOfDay = (schedule ?? []).filter(({ dayofweek }) => dayofweek === weekday);
  const hoursTexts = entriesOfDay.sort(compareByStart).map((entry) => formatHours(entry, separator));
  // `formatHours` returns '' for an entry without set hours, such as "By Appointment".
  const nonEmptyTexts = hoursTexts.filter(Boolean);
  const uniqueTexts = [...new Set(nonEmptyTexts)];
  return uniqueTexts.map((hoursText) => withTimezoneNote(hoursText, date));
}
