import { DatesZeroBased } from '@/components/inputs/calendarNames';
import { getPhilippineToday } from '@/core/clock';
import { formatDayRanges } from '@/core/dates/days';
import { time24to12 } from '@/core/dates/durations';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { getUniqueContents } from '@/core/lists';

import type { PartnerRecord, ServiceHours } from './schemas';

/** Groups the days with the same hours: ["Mon - Fri, 8:00 AM - 5:00 PM", "Sat, 8:00 AM - 12:00 PM"]. */
export function partnerServiceHoursAggregator(serviceHours: ServiceHours[] = []): string[] {
  const formatTimes = ({ starttime, endtime }: ServiceHours) => `${time24to12(starttime)} - ${time24to12(endtime)}`;
  return getUniqueContents(serviceHours.map(formatTimes)).map((times) => {
    const hasTimes = (day: number) => serviceHours.some((hours) => hours.dow === day && formatTimes(hours) === times);
    const days = [0, 1, 2, 3, 4, 5, 6].filter(hasTimes);
    if (days.length === 7) return `Every day from ${times}`;
    return [...formatDayRanges(days, DatesZeroBased.short.day), times].join(', ');
  });
}

/** The number of Philippine days from today: 0 for today, negative for past dates, NaN for an invalid date. */
export const getDaysUntil = (date: string): number =>
  toPhilMoment(date).startOf('day').diff(getPhilippineToday(), 'day');

/** Whether today is a blocked date. */
export const partnerHasBlockedDates = (dates: unknown): boolean =>
  Array.isArray(dates) && dates.some((date) => date && getDaysUntil(date) === 0);

const getBlockedDatesByPartner = (partners: PartnerRecord[], code: string): string[] =>
  partners.find(({ partnercode }) => partnercode === code)?.blockeddates ?? [];

/** Call this before sending an order. */
export function getPartnerBlockedDatesStatus(partners: PartnerRecord[], code: string) {
  const blockedDates = getBlockedDatesByPartner(partners, code);
  return { blockedDates, hasBlockedDates: partnerHasBlockedDates(blockedDates) };
}
