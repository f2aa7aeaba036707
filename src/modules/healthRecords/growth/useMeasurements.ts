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
  // While the app is in the background, the measurements can become outdated, so `backgroundCount` resets the query.
  const measurementsQuery = useQueryAfterTransitions(fetchMeasurements, [token, backgroundCount], {
    enabled: !!token,
    refetchOnFocus: true,
  });
  return { baby, token, doctorMeasurements, parentMeasurements, ...measurementsQuery };
}
