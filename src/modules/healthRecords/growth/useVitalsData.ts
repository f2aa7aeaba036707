import { useMemo } from 'react';

import { assessLatestVital } from './assessLatestVital';
import { type GrowthState, GrowthStates } from './constants';
import { generateLatestVitalsSet } from './datasets';
import { getGrowthTableSex } from './standards';
import type { ChartType, LatestVitals } from './types';
import { useMeasurements } from './useMeasurements';

type VitalCheck = (chartType: ChartType) => boolean;

function getGrowthState(
  latestVitals: LatestVitals,
  isVitalNormal: VitalCheck,
  gender?: string | number,
): GrowthState | undefined {
  const hasNoVitals = !latestVitals.heights.length && !latestVitals.weights.length;
  if (hasNoVitals) return GrowthStates.Empty;
  // Girls and boys have different growth standards, so without the sex, the state is unknown.
  const isSexKnown = getGrowthTableSex(gender) !== undefined;
  if (!isSexKnown) return undefined;
  // If only the height or only the weight is known, the growth doesn't count as normal.
  const isGrowthNormal = isVitalNormal('height') && isVitalNormal('weight');
  return isGrowthNormal ? GrowthStates.Normal : GrowthStates.Abnormal;
}

/** Until the measurements have been fetched, `vitalState` can be `Empty` although there are some. */
export function useVitalsData() {
  const { baby, doctorMeasurements, parentMeasurements, ...measurementsQuery } = useMeasurements();
  const { gender, birthdate } = baby ?? {};

  const vitals = useMemo(() => {
    // The latest measurement can be in either list, so wait until both lists have been loaded.
    const hasBothLists = !!doctorMeasurements && !!parentMeasurements;
    const latestVitals: LatestVitals = hasBothLists
      ? generateLatestVitalsSet(doctorMeasurements, parentMeasurements)
      : { heights: [], weights: [] };
    const isVitalNormal: VitalCheck = (chartType) => {
      const assessment = assessLatestVital(chartType, gender, birthdate, latestVitals);
      // Without an expected range for the baby, any measurement counts as normal.
      const hasNoExpectedRange = assessment === 'noStandard' || assessment === 'beforeBirth';
      return hasNoExpectedRange || assessment === 'withinRange';
    };
    const vitalState = getGrowthState(latestVitals, isVitalNormal, gender);
    return { latestVitals, vitalState, checkVital: isVitalNormal };
  }, [doctorMeasurements, parentMeasurements, gender, birthdate]);
  return { ...vitals, ...measurementsQuery };
}
