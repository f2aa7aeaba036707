import type { Dayjs } from 'dayjs';

import { getPhilippineToday } from '@/core/clock';
import type { Time } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { fromPhilMoment, toPhilMoment } from '@/core/dates/philippineTime';

import { toPhilippineDay } from '../babies/age';
import type { DoctorMeasurement, ParentMeasurement } from '../schemas';
import { ChartTypeMapping, GrowthTypes, to2DecimalPlaces, toDisplayValue } from './constants';
import { getStandardDatasets, lastMonth } from './standards';
import type { ChartType, GrowthPoint, LatestVitals } from './types';

const typeCodes = { height: GrowthTypes.HEIGHT, weight: GrowthTypes.WEIGHT };

const forBoth = <Value>(listOf: (kind: ChartType) => Value) => ({
  heights: listOf('height'),
  weights: listOf('weight'),
});

const ofKind = (doctors: DoctorMeasurement[], kind: ChartType) =>
  doctors.filter(({ type }) => type === typeCodes[kind]);

/** From one Philippine day to another. */
export const getNumberOfMonthsFloat = (start?: Time, end?: Time): number =>
  monthsBetween(toPhilippineDay(start), toPhilippineDay(end));

/** A date's own `isValid` writes it out as a text, which tells with hundreds of them. */
const isReadable = (moment: Dayjs) => !Number.isNaN(moment.valueOf());

const monthsBetween = (start: Dayjs, end: Dayjs) =>
  isReadable(start) && isReadable(end) ? to2DecimalPlaces(end.diff(start, 'month', true)) : Number.NaN;

/** Height and weight are mostly taken together, so each date is worked out once for both. */
function oncePerDate<Result>(work: (date?: string) => Result) {
  const known = new Map<string | undefined, Result>();
  return (date?: string) => {
    if (!known.has(date)) known.set(date, work(date));
    return known.get(date) as Result;
  };
}

/** Where a Philippine wall-clock value lies in a baby's life; nothing for one that can't be read. */
function placeOf(moment: Dayjs, birthday: Dayjs) {
  if (!isReadable(moment) || !isReadable(birthday)) return;
  return {
    months: monthsBetween(birthday, moment),
    date: moment.format(dateFormatShortMonth),
    dateISO: fromPhilMoment(moment).toISOString(),
  };
}

const sortGrowthPointByDate = (a: GrowthPoint, b: GrowthPoint): number =>
  Date.parse(b.dateISO ?? '') - Date.parse(a.dateISO ?? '');

/** The standard and the measurements up to the end of the baby's year of life, in the order of their months. */
export function generateGrowthDatasets(
  doctors: DoctorMeasurement[] = [],
  parents: ParentMeasurement[] = [],
  birthdate?: Time,
  gender?: string | number,
) {
  const birthday = toPhilippineDay(birthdate);
  const age = getPhilippineToday().diff(birthday, 'month');
  const rangeEnd = Math.min((Math.trunc(age / 12) + 1) * 12, lastMonth);
  const placeOfDay = oncePerDate((date) => placeOf(toPhilippineDay(date), birthday));
  const standards = getStandardDatasets(gender);

  return forBoth((kind): GrowthPoint[] => {
    const points = new Map<number, GrowthPoint>(standards[ChartTypeMapping[kind]].map((row) => [row.months, row]));
    // The first measurement of a day stands, and the doctor's come before the parent's.
    const measured = [
      ...ofKind(doctors, kind).map(({ date, value }) => ({ date, value, isPatient: false })),
      ...parents.map((entry) => ({ date: entry.date, value: entry[kind], isPatient: true })),
    ];
    for (const { date, value, isPatient } of measured) {
      const place = placeOfDay(date);
      if (!value || !place || place.months > age + 1) continue;
      const known = points.get(place.months);
      if (!known?.value)
        points.set(place.months, { ...known, ...place, value: toDisplayValue(kind, value), isPatient });
    }
    return [...points.values()].filter(({ months }) => months <= rangeEnd).sort((a, b) => a.months - b.months);
  });
}

/** The measurements alone, the newest first. Of two at the same age the later entry stands, and the doctor's. */
export function generateGrowthDatasetsNoReference(
  doctors: DoctorMeasurement[] = [],
  parents: ParentMeasurement[] = [],
  birthdate?: Time,
) {
  const birthday = toPhilippineDay(birthdate);
  const placeOfDay = oncePerDate((date) => placeOf(toPhilippineDay(date), birthday));
  const placeOfMoment = oncePerDate((date) => placeOf(toPhilMoment(date), birthday));
  return forBoth((kind): GrowthPoint[] => {
    const other = kind === 'height' ? 'weight' : 'height';
    const points = new Map<number, GrowthPoint>();
    for (const entry of parents) {
      const place = placeOfDay(entry.date);
      const values = { value: toDisplayValue(kind, entry[kind]), otherValue: toDisplayValue(other, entry[other]) };
      if (place && entry[kind]) points.set(place.months, { ...place, ...values, isPatient: true });
    }
    for (const { date, value, type } of ofKind(doctors, kind)) {
      const place = placeOfMoment(date);
      if (place && value) points.set(place.months, { ...place, value: toDisplayValue(kind, value), dataType: type });
    }
    return [...points.values()].sort(sortGrowthPointByDate);
  });
}

/** Each date is the start of its Philippine day. On the same day the doctor's comes first. */
export function generateLatestVitalsSet(
  doctors: DoctorMeasurement[] = [],
  parents: ParentMeasurement[] = [],
): LatestVitals {
  const dayOfDate = oncePerDate(toPhilippineDay);
  return forBoth((kind) =>
    [...ofKind(doctors, kind), ...parents.map((entry) => ({ date: entry.date, value: entry[kind] }))]
      .map(({ value = 0, date }) => ({ value, day: dayOfDate(date) }))
      .filter(({ value, day }) => value && isReadable(day))
      .sort((a, b) => b.day.valueOf() - a.day.valueOf())
      .slice(0, 2)
      .map(({ value, day }) => ({ value, date: fromPhilMoment(day).toISOString() })),
  );
}
