import { type Time, toInstant } from '@/core/dates/instants';
import { timeFormat } from '@/core/dates/patterns';
import { asPhilippine, toPhilMoment } from '@/core/dates/philippineTime';
import type { ScheduleEntry } from '@/modules/queueTokens/types';

import { adjustDateDayToBookingDay } from './weekdays';

/** A clinic's hours on the Philippine day of an instant, the earliest first: "9:00 AM to 12:00 PM". */
export function getScheduleOfDay(schedule: ScheduleEntry[] | undefined, date: Time, separator = ' to '): string[] {
  const today = adjustDateDayToBookingDay(toPhilMoment(date).day());
  const hours = (schedule ?? [])
    .filter(({ dayofweek }) => dayofweek === today)
    .map(({ starttime, endtime }) => [toInstant(starttime), toInstant(endtime)] as const)
    .sort(([a], [b]) => a.format(clock).localeCompare(b.format(clock)))
    .map((times) => asPhilippine(times.map((time) => time.format(timeFormat)).join(separator), date));
  return [...new Set(hours)];
}

const clock = 'HH:mm:ss';
