import { useReducer } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useAppSelector } from '@/core/store/useAppSelector';

import { useSelectedBaby } from '../babies/useSelectedBaby';
import { BabyBookService } from '../service';
import { useQueryAfterTransitions } from '../useQueryAfterTransitions';

/** Returns a new number each time the app goes to the background. */
function useBackgroundCount(): number {
  const [backgroundCount, increaseBackgroundCount] = useReducer((count: number) => count + 1, 0);
  const isInBackground = !useIsAppActive();
  useOnBecomingTrue(isInBackground, increaseBackgroundCount);
  return backgroundCount;
}

export function useMeasurements() {
  const { selectedBaby: baby, selectedBabyToken: token } = useSelectedBaby();
  const doctorMeasurements = useAppSelector((state) => state.BabyBook.growthData[token]);
  const parentMeasurements = useAppSelector((state) => state.BabyBook.patientGrowthData[token]);
  const fetchMeasurements = () =>
    Promise.all([BabyBookService.getGrowthMeasurementsData(token), BabyBookService.getPatientGrowthData(token)]);
  const backgroundCount = useBackgroundCount();
  // `backgroundCount` is a dependency, so the query starts over after the app was in the background. Otherwise, the
  // screens would judge the baby's growth by old measurements until the new ones arrive.
  const measurementsQuery = useQueryAfterTransitions(fetchMeasurements, [token, backgroundCount], {
    enabled: !!token,
    refetchOnFocus: true,
  });
  return { baby, token, doctorMeasurements, parentMeasurements, ...measurementsQuery };
}
