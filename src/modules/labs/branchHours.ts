import { parseDate } from '@/core/dates/instants';
import { getClosingTime } from '@/modules/directory/schedules/openingHours';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { type CalendarDate, getScheduleWeekday } from '@/modules/selectors/calendar/days';
import type { TimeSlotOptions } from '@/modules/selectors/time/createTimeSlots';

/** The opening hours of a branch by weekday, starting with Monday. */
type Schedule = BranchRecord['schedule'] | null;

/** The opening hours of branches without a known schedule: 6 AM to 3 PM, as times on 1 January 1970. */
const defaultHours = { minTime: '1970-01-01T06:00:00Z', maxTime: '1970-01-01T15:00:00Z' };

/** Returns the weekdays on which the branch is open (0 is Monday), or null if its schedule is unknown. */
export function getAllowedDaysFromHPSchedule(schedule: Schedule): number[] | null {
  if (!schedule?.length) return null;
  return schedule.flatMap((openingHours, weekday) => {
    const isOpen = openingHours?.start && openingHours.end;
    return isOpen ? [weekday] : [];
  });
}

/**
 * Returns when the branch opens and closes on the given day. Both times are Philippine times of day, but written as UTC
 * times on 1 January 1970. For example, 7 AM in the Philippines is "1970-01-01T07:00:00.000Z".
 */
export function getTimeBlocksFromHPSchedule(schedule: Schedule, day: CalendarDate): TimeSlotOptions {
  const openingHours = schedule?.[getScheduleWeekday(day)];
  const starttime = formatISOTimeBlock(openingHours?.start);
  const endtime = formatISOTimeBlock(openingHours?.end);
  if (!starttime || !endtime) return defaultHours;
  return { minTime: starttime, maxTime: getClosingTime({ starttime, endtime }) };
}

/** Converts a time such as "7:00 AM" to "1970-01-01T07:00:00.000Z". Returns `undefined` for an invalid time. */
function formatISOTimeBlock(time = ''): string | undefined {
  const normalizedTime = time.trim().toUpperCase().replace(/^0/, '');
  const date = parseDate(`1970-01-01 ${normalizedTime}`, 'YYYY-MM-DD h:mm A');
  return date.isValid() ? date.toISOString() : undefined;
}
