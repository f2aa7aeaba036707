import type { Dayjs } from 'dayjs';

import { getPhilippineToday } from '@/core/clock';
import type { Time } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { convertPhilippineTimeToUTC, toPhilMoment } from '@/core/dates/philippineTime';

import { toPhilippineDay } from '../babies/age';
import type { DoctorMeasurement, ParentEnteredMeasurement } from '../schemas';
import { ChartTypeMapping, GrowthTypes, to2DecimalPlaces, toDisplayValue } from './constants';
import { getStandardDatasets, lastMonthInGrowthStandards } from './standards';
import type { ChartType, GrowthPoint, LatestVitals } from './types';

const doctorMeasurementTypes = { height: GrowthTypes.HEIGHT, weight: GrowthTypes.WEIGHT };

const createForBothTypes = <Result>(create: (chartType: ChartType) => Result) => ({
  heights: create('height'),
  weights: create('weight'),
});

const filterByType = (doctorMeasurements: DoctorMeasurement[], chartType: ChartType) =>
  doctorMeasurements.filter(({ type }) => type === doctorMeasurementTypes[chartType]);

export const getNumberOfMonthsFloat = (start?: Time, end?: Time): number =>
  countMonths(toPhilippineDay(start), toPhilippineDay(end));

/** Faster than `date.isValid()`, which converts the date to a text. This matters for hundreds of measurements. */
const isValidDate = (date: Dayjs) => !Number.isNaN(date.valueOf());

const countMonths = (start: Dayjs, end: Dayjs) =>
  isValidDate(start) && isValidDate(end) ? to2DecimalPlaces(end.diff(start, 'month', true)) : Number.NaN;

/** Calls `compute` once for each date. A height and a weight usually have the same date, so this saves many calls. */
function cacheByDate<Result>(compute: (date?: string) => Result) {
  const results = new Map<string | undefined, Result>();
  return (date?: string) => {
    if (!results.has(date)) results.set(date, compute(date));
    return results.get(date) as Result;
  };
}

/** Both arguments must be in Philippine time. */
function createDateFields(measurementDay: Dayjs, birthday: Dayjs) {
  if (!isValidDate(measurementDay) || !isValidDate(birthday)) return;
  const dateInUTC = convertPhilippineTimeToUTC(measurementDay);
  return {
    months: countMonths(birthday, measurementDay),
    date: measurementDay.format(dateFormatShortMonth),
    dateISO: dateInUTC.toISOString(),
  };
}

/** Sorts the latest points first. */
const sortGrowthPointByDate = (a: GrowthPoint, b: GrowthPoint): number =>
  Date.parse(b.dateISO ?? '') - Date.parse(a.dateISO ?? '');

/** Creates the points of the height chart and of the weight chart. The charts end at the baby's next birthday. */
export function generateGrowthDatasets(
  doctorMeasurements: DoctorMeasurement[] = [],
  parentMeasurements: ParentEnteredMeasurement[] = [],
  birthdate?: Time,
  gender?: string | number,
) {
  const birthday = toPhilippineDay(birthdate);
  const ageInMonths = getPhilippineToday().diff(birthday, 'month');
  const yearOfLife = Math.trunc(ageInMonths / 12) + 1;
  const lastShownMonth = Math.min(yearOfLife * 12, lastMonthInGrowthStandards);
  // `ageInMonths` is rounded down, but the ages of the measurements have decimals.
  const maxExactAge = ageInMonths + 1;
  const getDateFields = cacheByDate((date) => createDateFields(toPhilippineDay(date), birthday));
  const standards = getStandardDatasets(gender);

  return createForBothTypes((chartType): GrowthPoint[] => {
    const standardPoints = standards[ChartTypeMapping[chartType]];
    const pointsByAge = new Map<number, GrowthPoint>(standardPoints.map((point) => [point.months, point]));
    // For each age, the chart uses the first measurement in this list. So the doctor's measurements come before the
    // parents'.
    const measurements = [
      ...filterByType(doctorMeasurements, chartType).map(({ date, value }) => ({ date, value, isPatient: false })),
      ...parentMeasurements.map((entry) => ({ date: entry.date, value: entry[chartType], isPatient: true })),
    ];
    for (const { date, value, isPatient } of measurements) {
      const dateFields = getDateFields(date);
      if (!value || !dateFields) continue;
      const isInFuture = dateFields.months > maxExactAge;
      const existingPoint = pointsByAge.get(dateFields.months);
      if (isInFuture || existingPoint?.value) continue;
      const displayValue = toDisplayValue(chartType, value);
      pointsByAge.set(dateFields.months, { ...existingPoint, ...dateFields, value: displayValue, isPatient });
    }
    const shownPoints = [...pointsByAge.values()].filter(({ months }) => months <= lastShownMonth);
    return shownPoints.sort((a, b) => a.months - b.months);
  });
}

/**
 * Creates the lists of measured heights and weights, starting with the latest. If the doctor and a parent have measured
 * the baby at the same age, the lists only contain the doctor's measurement.
 */
export function generateGrowthDatasetsNoReference(
  doctorMeasurements: DoctorMeasurement[] = [],
  parentMeasurements: ParentEnteredMeasurement[] = [],
  birthdate?: Time,
) {
  const birthday = toPhilippineDay(birthdate);
  const getParentDateFields = cacheByDate((date) => createDateFields(toPhilippineDay(date), birthday));
  const getDoctorDateFields = cacheByDate((date) => createDateFields(toPhilMoment(date), birthday));

  return createForBothTypes((chartType): GrowthPoint[] => {
    const otherType = chartType === 'height' ? 'weight' : 'height';
    const pointsByAge = new Map<number, GrowthPoint>();
    for (const entry of parentMeasurements) {
      const dateFields = getParentDateFields(entry.date);
      if (!dateFields || !entry[chartType]) continue;
      pointsByAge.set(dateFields.months, {
        ...dateFields,
        value: toDisplayValue(chartType, entry[chartType]),
        otherValue: toDisplayValue(otherType, entry[otherType]),
        isPatient: true,
      });
    }
    for (const { date, value, type } of filterByType(doctorMeasurements, chartType)) {
      const dateFields = getDoctorDateFields(date);
      if (!dateFields || !value) continue;
      pointsByAge.set(dateFields.months, { ...dateFields, value: toDisplayValue(chartType, value), dataType: type });
    }
    return [...pointsByAge.values()].sort(sortGrowthPointByDate);
  });
}

/**
 * Returns two heights and two weights, the latest first. On the same day, the doctor's value comes before the parent's.
 */
export function generateLatestVitalsSet(
  doctorMeasurements: DoctorMeasurement[] = [],
  parentMeasurements: ParentEnteredMeasurement[] = [],
): LatestVitals {
  const getDay = cacheByDate(toPhilippineDay);
  return createForBothTypes((chartType) => {
    const measurements = [
      ...filterByType(doctorMeasurements, chartType),
      ...parentMeasurements.map((entry) => ({ date: entry.date, value: entry[chartType] })),
    ];
    const measurementsWithDay = measurements.map(({ value = 0, date }) => ({ value, day: getDay(date) }));
    const validMeasurements = measurementsWithDay.filter(({ value, day }) => value && isValidDate(day));
    const latestFirst = validMeasurements.sort((a, b) => b.day.valueOf() - a.day.valueOf());
    const latestTwo = latestFirst.slice(0, 2);
    return latestTwo.map(({ value, day }) => ({ value, date: convertPhilippineTimeToUTC(day).toISOString() }));
  });
}
