import { parseDate } from '@/core/dates/instants';
import { getClosingTime } from '@/modules/directory/schedules/openHours';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { type DayId, getScheduleWeekday } from '@/modules/selectors/calendar/days';
import type { Hours } from '@/modules/selectors/time/createTimeSlots';

type Schedule = BranchRecord['schedule'] | null;

const usualHours = { minTime: '1970-01-01T06:00:00Z', maxTime: '1970-01-01T15:00:00Z' };

/** The weekdays (0 is Monday) on which a branch opens; null where it doesn't tell. */
export const getAllowedDaysFromHPSchedule = (schedule: Schedule): number[] | null =>
  schedule?.length ? schedule.flatMap((day, weekday) => (day?.start && day.end ? [weekday] : [])) : null;

/** When a branch opens and closes on a day, as clock times in UTC on 1 January 1970. */
export function getTimeBlocksFromHPSchedule(schedule: Schedule, day: DayId): Hours {
  const { start, end } = schedule?.[getScheduleWeekday(day)] ?? {};
  const [starttime, endtime] = [formatISOTimeBlock(start), formatISOTimeBlock(end)];
  return starttime && endtime ? { minTime: starttime, maxTime: getClosingTime({ starttime, endtime }) } : usualHours;
}

/** Reads a time such as "7:00 AM". */
function formatISOTimeBlock(time = ''): string | undefined {
  const read = parseDate(`1970-01-01 ${time.trim().toUpperCase().replace(/^0/, '')}`, 'YYYY-MM-DD h:mm A');
  return read.isValid() ? read.toISOString() : undefined;
}
