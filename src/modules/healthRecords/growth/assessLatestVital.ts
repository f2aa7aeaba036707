import type { Time } from '@/core/dates/instants';

import { ChartTypeMapping, toDisplayValue } from './constants';
import { getNumberOfMonthsFloat } from './datasets';
import { getExpectedRange, lastMonthInGrowthStandards } from './standards';
import type { ChartType, LatestVitals } from './types';

export type VitalAssessment = 'missing' | 'beforeBirth' | 'noStandard' | 'withinRange' | 'outsideRange';

export function assessLatestVital(
  chartType: ChartType,
  gender: string | number | undefined,
  birthdate: Time | undefined,
  latestVitals?: LatestVitals,
): VitalAssessment {
  const latestVital = latestVitals?.[ChartTypeMapping[chartType]][0];
  if (!latestVital) return 'missing';
  const ageInMonths = getNumberOfMonthsFloat(birthdate, latestVital.date);
  const range = getExpectedRange(chartType, gender, ageInMonths);
  // `getExpectedRange` also returns a range for ages after the last month of the growth standard, so check the age
  // here.
  const closestMonth = Math.round(ageInMonths);
  if (!range || closestMonth > lastMonthInGrowthStandards) return 'noStandard';
  if (Number.isNaN(range.min)) return 'beforeBirth';
  const value = toDisplayValue(chartType, latestVital.value);
  const isWithinRange = value > range.min && value < range.max;
  return isWithinRange ? 'withinRange' : 'outsideRange';
}
