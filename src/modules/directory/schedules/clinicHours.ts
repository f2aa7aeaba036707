import type { Time } from '@/core/dates/instants';
import { toPhilMoment, withTimezoneNote } from '@/core/dates/philippineTime';
import { adjustDateDayToBookingDay } from '@/core/dates/weekdays';
import type { ScheduleEntry } from '@/modules/queueTokens/types';
import { compareByStart, formatHours } from '@/modules/selectors/schedules/hours';

/** Returns a clinic's opening hours on the day of `date` in Philippine time, such as ["9:00 AM to 12:00 PM"]. */
export function getScheduleOfDay(schedule: ScheduleEntry[] | undefined, date: Time, separator = ' to '): string[] {
  const weekday = adjustDateDayToBookingDay(toPhilMoment(date).day());
  const entriesOfDay = (schedule ?? []).filter(({ dayofweek }) => dayofweek === weekday);
  const hoursTexts = entriesOfDay
    .sort(compareByStart)
    .map((entry) => withTimezoneNote(formatHours(entry, separator), date));
  const uniqueHoursTexts = [...new Set(hoursTexts)];
  return uniqueHoursTexts.filter(Boolean);
}
