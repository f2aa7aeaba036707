import { DatesZeroBased } from '@/components/inputs/calendarNames';
import { philippineToday } from '@/core/clock';
import { dayRuns } from '@/core/dates/days';
import { time24to12 } from '@/core/dates/durations';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { getUniqueContents } from '@/core/lists';

import type { PartnerRecord, ServiceHours } from './replies';

/** A line for each pair of opening and closing times: "Mon - Fri, 8:00 AM - 5:00 PM". */
export function partnerServiceHoursAggregator(rows: ServiceHours[] = []): string[] {
  const timesOf = ({ starttime, endtime }: ServiceHours) => `${time24to12(starttime)} - ${time24to12(endtime)}`;
  return getUniqueContents(rows.map(timesOf)).map((times) => {
    const days = [0, 1, 2, 3, 4, 5, 6].filter((day) => rows.some((row) => row.dow === day && timesOf(row) === times));
    return days.length === 7
      ? `Every day from ${times}`
      : [...dayRuns(days, DatesZeroBased.short.day), times].join(', ');
  });
}

/** How many Philippine days a blocked date lies after today: 0 blocks now, less is over. No number if unreadable. */
export const daysUntilBlocked = (date: string): number =>
  toPhilMoment(date).startOf('day').diff(philippineToday(), 'day');

/** Whether today is among these dates. */
export const partnerHasBlockedDates = (dates: unknown): boolean =>
  Array.isArray(dates) && dates.some((date) => date && daysUntilBlocked(date) === 0);

const getBlockedDatesByPartner = (partners: PartnerRecord[], code: string): string[] =>
  partners.find(({ partnercode }) => partnercode === code)?.blockeddates ?? [];

/** To ask before an order is sent. */
export function getPartnerBlockedDatesStatus(partners: PartnerRecord[], code: string) {
  const blockedDates = getBlockedDatesByPartner(partners, code);
  return { blockedDates, hasBlockedDates: partnerHasBlockedDates(blockedDates) };
}
