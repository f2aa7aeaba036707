import type { Time } from '@/core/dates/instants';
import { toPhilMoment, withTimezoneNote } from '@/core/dates/philippineTime';
import type { ScheduleEntry } from '@/modules/queueTokens/types';
import { compareByStart, formatHours } from '@/modules/selectors/schedules/hours';

import { adjustDateDayToBookingDay } from './weekdays';

/** A clinic's hours on the Philippine day of an instant, the earliest first: "9:00 AM to 12:00 PM". */
export function getScheduleOfDay(schedule: ScheduleEntry[] | undefined, date: Time, separator = ' to '): string[] {
  const today = adjustDateDayToBookingDay(toPhilMoment(date).day());
  const hours = (schedule ?? [])
    .filter(({ dayofweek }) => dayofweek === today)
    .sort(compareByStart)
    .map((entry) => withTimezoneNote(formatHours(entry, separator), date));
  return [...new Set(hours)].filter(Boolean);
}
