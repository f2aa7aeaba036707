import { useReducer } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useAppSelector } from '@/core/store/useAppSelector';

import { useSelectedBaby } from '../babies/useSelectedBaby';
import { BabyBookService } from '../service';
import { useQueryAfterTransitions } from '../useQueryAfterTransitions';

export function useMeasurements() {
  const { selectedBaby: baby, selectedBabyToken: token } = useSelectedBaby();
  const doctorMeasurements = useAppSelector((state) => state.BabyBook.growthData[token]);
  const parentMeasurements = useAppSelector((state) => state.BabyBook.patientGrowthData[token]);
  const fetchMeasurements = () =>
    Promise.all([BabyBookService.getGrowthMeasurementsData(token), BabyBookService.getPatientGrowthData(token)]);
  const [backgroundCount, increaseBackgroundCount] = useReducer((count: number) => count + 1, 0);
  const isInBackground = !useIsAppActive();
  useOnBecomingTrue(isInBackground, increaseBackgroundCount);
  // After the app was in the background, the new `backgroundCount` sets `isFresh` to false until new measurements
  // arrive.
  const measurementsQuery = useQueryAfterTransitions(fetchMeasurements, [token, backgroundCount], {
    enabled: !!token,
    refetchOnFocus: true,
  });
  return { baby, token, doctorMeasurements, parentMeasurements, ...measurementsQuery };
}
