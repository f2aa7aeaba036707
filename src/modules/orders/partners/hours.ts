import { DatesZeroBased } from '@/components/inputs/calendarNames';
import { getPhilippineToday } from '@/core/clock';
import { formatDayRanges } from '@/core/dates/days';
import { time24to12 } from '@/core/dates/durations';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { getUniqueContents } from '@/core/lists';

import type { PartnerRecord, ServiceHours } from './schemas';

const formatTimeRange = ({ starttime, endtime }: ServiceHours) => `${time24to12(starttime)} - ${time24to12(endtime)}`;

/**
 * Formats the service hours, with one text for all days that have the same hours. Example: ["Mon - Fri, 8:00 AM - 5:00
 * PM", "Sat, 8:00 AM - 12:00 PM"].
 */
export function partnerServiceHoursAggregator(serviceHours: ServiceHours[] = []): string[] {
  const timeRanges = getUniqueContents(serviceHours.map(formatTimeRange));
  return timeRanges.map((timeRange) => {
    const weekdays = [0, 1, 2, 3, 4, 5, 6].filter((weekday) =>
      serviceHours.some((hours) => hours.dow === weekday && formatTimeRange(hours) === timeRange),
    );
    if (weekdays.length === 7) return `Every day from ${timeRange}`;
    const dayRanges = formatDayRanges(weekdays, DatesZeroBased.short.day);
    return [...dayRanges, timeRange].join(', ');
  });
}

/**
 * Counts the days from today to a date, in Philippine time. The number is negative for a past date, and NaN for an
 * invalid one.
 */
export const getDaysUntil = (date: string): number =>
  toPhilMoment(date).startOf('day').diff(getPhilippineToday(), 'day');

/** Whether today is one of the partner's blocked dates, on which the partner accepts no orders. */
export const partnerHasBlockedDates = (blockedDates: unknown): boolean =>
  Array.isArray(blockedDates) && blockedDates.some((date) => date && getDaysUntil(date) === 0);

/** Call this before sending an order. If `hasBlockedDates` is true, the partner accepts no orders today. */
export function getPartnerBlockedDatesStatus(partners: PartnerRecord[], partnercode: string) {
  const partner = partners.find((candidate) => candidate.partnercode === partnercode);
  const blockedDates = partner?.blockeddates ?? [];
  return { blockedDates, hasBlockedDates: partnerHasBlockedDates(blockedDates) };
}
