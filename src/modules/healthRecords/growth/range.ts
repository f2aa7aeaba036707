import type { Time } from '@/core/dates/instants';

import { ChartTypeMapping, shownValue } from './constants';
import { getNumberOfMonthsFloat } from './datasets';
import { getStandardDatasets, lastMonth } from './standards';
import type { ChartType, LatestVitals } from './types';

export type Verdict = 'missing' | 'beforeBirth' | 'pastTables' | 'within' | 'outside';

/** Holds the latest measurement against the standard of the nearest month: within is less than 2 SD from the median. */
export function judgeLatest(
  kind: ChartType,
  gender: string | number | undefined,
  birthdate: Time | undefined,
  latestVitals?: LatestVitals,
): Verdict {
  const latest = latestVitals?.[ChartTypeMapping[kind]][0];
  if (!latest) return 'missing';
  const month = Math.round(getNumberOfMonthsFloat(birthdate, latest.date));
  const row = getStandardDatasets(gender)[ChartTypeMapping[kind]][month];
  if (!row) return month > lastMonth ? 'pastTables' : 'beforeBirth';
  const value = shownValue(kind, latest.value);
  return value > row.SD2neg && value < row.SD2 ? 'within' : 'outside';
}
