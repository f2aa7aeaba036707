import type { Time } from '@/core/dates/instants';

import { ChartTypeMapping, toDisplayValue } from './constants';
import { getNumberOfMonthsFloat } from './datasets';
import { getExpectedRange, lastMonth } from './standards';
import type { ChartType, LatestVitals } from './types';

export type Verdict = 'missing' | 'beforeBirth' | 'noStandard' | 'within' | 'outside';

/** Holds the latest measurement against the standard at the child's age on that day. */
export function judgeLatest(
  kind: ChartType,
  gender: string | number | undefined,
  birthdate: Time | undefined,
  latestVitals?: LatestVitals,
): Verdict {
  const latest = latestVitals?.[ChartTypeMapping[kind]][0];
  if (!latest) return 'missing';
  const months = getNumberOfMonthsFloat(birthdate, latest.date);
  const range = getExpectedRange(kind, gender, months);
  if (!range || Math.round(months) > lastMonth) return 'noStandard';
  if (Number.isNaN(range.least)) return 'beforeBirth';
  const value = toDisplayValue(kind, latest.value);
  return value > range.least && value < range.most ? 'within' : 'outside';
}
