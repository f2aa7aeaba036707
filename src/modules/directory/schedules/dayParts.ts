import { getMillisRange, type Hours } from '@/modules/selectors/schedules/hours';

const hour = 3_600_000;
const noon = 12 * hour;
const dusk = 18 * hour + 1;

const MORNING_DAY_PART = 'Morning';
const AFTERNOON_DAY_PART = 'Afternoon';
const EVENING_DAY_PART = 'Evening';
const ORDERED_DAY_PARTS = [MORNING_DAY_PART, AFTERNOON_DAY_PART, EVENING_DAY_PART] as const;

type DayPart = (typeof ORDERED_DAY_PARTS)[number];

const limits: Record<DayPart, [from: number, to: number]> = {
  Morning: [5 * hour, noon],
  Afternoon: [noon, dusk],
  Evening: [dusk, 24 * hour],
};

/** The parts of the day in which a clinic is open; before dawn it is still evening. @unused */
export function clinicTimeScheduleToDayText(hours: Hours): DayPart[] {
  const times = getMillisRange(hours);
  if (!times) return [];
  const { start, end } = times;
  const parts = ORDERED_DAY_PARTS.filter((part) => start < limits[part][1] && end > limits[part][0]);
  return parts.length ? parts : [EVENING_DAY_PART];
}

/** @unused */
export function mapMultipleScheduleToDayPartString(schedule: Hours[]): DayPart[] {
  const covered = new Set(schedule.flatMap(clinicTimeScheduleToDayText));
  return ORDERED_DAY_PARTS.filter((part) => covered.has(part));
}
