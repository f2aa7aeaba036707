import { useMemo } from 'react';

import { type GrowthState, GrowthStates } from './constants';
import { generateLatestVitalsSet } from './datasets';
import { judgeLatest } from './range';
import { sexOf } from './standards';
import type { ChartType } from './types';
import { useMeasurements } from './useMeasurements';

/** The selected baby's latest measurements, and whether they are as expected. */
export function useVitalsData() {
  const { baby, doctors, parents, ...reading } = useMeasurements();
  const { gender, birthdate } = baby ?? {};

  const vitals = useMemo(() => {
    // One list alone doesn't tell which value is the latest.
    const latestVitals = doctors && parents ? generateLatestVitalsSet(doctors, parents) : generateLatestVitalsSet();
    const checkVital = (kind: ChartType) =>
      !['missing', 'outside'].includes(judgeLatest(kind, gender, birthdate, latestVitals));
    const judge = (): GrowthState | undefined => {
      if (!latestVitals.heights.length && !latestVitals.weights.length) return GrowthStates.Empty;
      if (!sexOf(gender)) return undefined;
      return checkVital('height') && checkVital('weight') ? GrowthStates.Normal : GrowthStates.Abnormal;
    };
    return { latestVitals, vitalState: judge(), checkVital };
  }, [doctors, parents, gender, birthdate]);
  return { ...vitals, ...reading };
}
