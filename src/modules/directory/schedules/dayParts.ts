import { getMillisRange, type Hours } from '@/modules/selectors/schedules/hours';

const hour = 3_600_000;
const noon = 12 * hour;
/** The afternoon ends one millisecond after 6 PM, so that it includes clinics that open at exactly 6 PM. */
const startOfEvening = 18 * hour + 1;

const DAY_PARTS = ['Morning', 'Afternoon', 'Evening'] as const;

type DayPart = (typeof DAY_PARTS)[number];

/** The start and end of each part of the day, in milliseconds since midnight. */
const dayPartLimits: Record<DayPart, { start: number; end: number }> = {
  Morning: { start: 5 * hour, end: noon },
  Afternoon: { start: noon, end: startOfEvening },
  Evening: { start: startOfEvening, end: 24 * hour },
};

/**
 * Returns the parts of the day in which a clinic is open. A clinic that is only open before 5 AM counts as open in the
 * evening.
 * @unused
 */
export function clinicTimeScheduleToDayText(hours: Hours): DayPart[] {
  const openingRange = getMillisRange(hours);
  if (!openingRange) return [];
  const dayParts = DAY_PARTS.filter((dayPart) => {
    const limits = dayPartLimits[dayPart];
    return openingRange.start < limits.end && openingRange.end > limits.start;
  });
  return dayParts.length ? dayParts : ['Evening'];
}

/** Returns the parts of the day in which a clinic is open on any weekday. @unused */
export function mapMultipleScheduleToDayPartString(schedule: Hours[]): DayPart[] {
  const openDayParts = schedule.flatMap(clinicTimeScheduleToDayText);
  return DAY_PARTS.filter((dayPart) => openDayParts.includes(dayPart));
}
