import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { withNonBreakingSpaces } from '@/core/text';
import { apiDayFormat } from '@/modules/healthRecords/constants';
import { getDataPointValueMultiplier, toDisplayValue } from '@/modules/healthRecords/growth/constants';
import { findMergeableEntry } from '@/modules/healthRecords/growth/parentEntries';
import type { ChartType, GrowthPoint } from '@/modules/healthRecords/growth/types';
import type { ParentEnteredMeasurement } from '@/modules/healthRecords/schemas';

import { chartTypes, chartUnits } from '../../growth/chartTypes';

/** `day` has the format "2026-03-01". The height is in centimetres, the weight in kilograms. Empty fields are ''. */
export type FormValues = { day: string; height: string; weight: string };

/** Returns the values of a stored measurement. Without a measurement, all values are empty. */
export function createFormValues(
  chartType: ChartType,
  measurement?: Pick<GrowthPoint, 'dateISO' | 'value' | 'otherValue'>,
): FormValues {
  const day = toPhil(measurement?.dateISO, calendarDateFormat);
  const value = String(measurement?.value || '');
  const otherValue = String(measurement?.otherValue || '');
  if (chartType === 'height') return { day, height: value, weight: otherValue };
  return { day, height: otherValue, weight: value };
}

const decimalPattern = /^\s*([+-]?(\d+[.,]?\d*|[.,]\d+))?\s*$/;

/**
 * Accepts a decimal comma, because the number pad of some phones has no decimal point. Returns 0 for an empty text. The
 * pattern rejects texts such as "1e3" and "0x10", which `Number` would accept.
 */
const parseDecimal = (text: string) => (decimalPattern.test(text) ? Number(text.replace(',', '.')) : Number.NaN);

/** The height or the weight is required. Each entered value has to be greater than 0. */
export function validateHeightWeight(height: string, weight: string): boolean {
  const enteredValues = [height, weight].filter((text) => text !== '');
  return enteredValues.length > 0 && enteredValues.every((text) => parseDecimal(text) > 0);
}

const measurementFields = ['height', 'weight'] as const;

export const getChangedMeasurementFields = (formValues: FormValues, originalValues: FormValues) =>
  measurementFields.filter(
    (fieldName) => parseDecimal(formValues[fieldName]) !== parseDecimal(originalValues[fieldName]),
  );

export const formatApiDay = (day: string) => toInstant(day).format(apiDayFormat);

/**
 * Creates the body of the request that saves a measurement. `currentMeasurement` is the measurement that the back end
 * has stored. For an unchanged height or weight, the body contains the stored value, because the baby's other parent
 * may have corrected this value since the form was opened.
 */
export function createRequestBody(
  formValues: FormValues,
  originalValues: FormValues,
  currentMeasurement?: ParentEnteredMeasurement,
) {
  const changedFields = getChangedMeasurementFields(formValues, originalValues);

  function getValueToSend(chartType: ChartType) {
    const isChanged = changedFields.includes(chartType);
    if (currentMeasurement && !isChanged) return currentMeasurement[chartType];
    const value = parseDecimal(formValues[chartType]) / getDataPointValueMultiplier(chartType);
    // Rounding removes floating-point errors: 89.1 / 100 is 0.8909999999999999.
    return Number(value.toPrecision(12)) || undefined;
  }

  return {
    date: formatApiDay(formValues.day),
    originaldate: originalValues.day ? formatApiDay(originalValues.day) : undefined,
    height: getValueToSend('height'),
    weight: getValueToSend('weight'),
  };
}

/**
 * Returns the stored values that the request would replace, as texts such as "weight of 7 kg". The back end stores only
 * one measurement by the parents per day, so a new measurement can replace an older one.
 */
export function describeReplacedValues(
  requestBody: ReturnType<typeof createRequestBody>,
  parentMeasurements: ParentEnteredMeasurement[],
): string[] {
  const otherMeasurement = findMergeableEntry(parentMeasurements, requestBody);
  return chartTypes.flatMap((chartType) => {
    const oldValue = toDisplayValue(chartType, otherMeasurement?.[chartType]);
    const newValue = toDisplayValue(chartType, requestBody[chartType]);
    const isReplaced = oldValue && newValue && oldValue !== newValue;
    if (!isReplaced) return [];
    const valueWithUnit = withNonBreakingSpaces(`${oldValue} ${chartUnits[chartType]}`);
    return [`${chartType} of ${valueWithUnit}`];
  });
}
