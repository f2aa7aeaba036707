import { useReducer } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useAppSelector } from '@/core/store/useAppSelector';

import { useSelectedBaby } from '../babies/useSelectedBaby';
import { BabyBookService } from '../service';
import { useBabyRead } from '../useBabyRead';

/**
 * Returns the measurements of the selected baby. They are fetched again each time the parent comes back to the screen.
 */
export function useMeasurements() {
  const { selectedBaby: baby, selectedBabyToken: token } = useSelectedBaby();
  const doctorMeasurements = useAppSelector((state) => state.BabyBook.growthData[token]);
  const parentMeasurements = useAppSelector((state) => state.BabyBook.patientGrowthData[token]);
  const fetchMeasurements = () =>
    Promise.all([BabyBookService.getGrowthMeasurementsData(token), BabyBookService.getPatientGrowthData(token)]);
  // This count is a dependency of the query, so that the measurements don't count as fresh after the app was in the
  // background.
  const [backgroundCount, increaseBackgroundCount] = useReducer((count: number) => count + 1, 0);
  const isInBackground = !useIsAppActive();
  useOnBecomingTrue(isInBackground, increaseBackgroundCount);
  const measurementsQuery = useBabyRead(fetchMeasurements, [token, backgroundCount], {
    enabled: !!token,
    refetchOnFocus: true,
  });
  return { baby, token, doctorMeasurements, parentMeasurements, ...measurementsQuery };
}
