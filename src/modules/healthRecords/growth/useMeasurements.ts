import { useReducer } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useAppSelector } from '@/core/store/useAppSelector';

import { useSelectedBaby } from '../babies/useSelectedBaby';
import { BabyBookService } from '../service';
import { useQueryAfterTransitions } from '../useQueryAfterTransitions';

function useTimesInBackground(): number {
  const [timesInBackground, increaseTimesInBackground] = useReducer((times: number) => times + 1, 0);
  const isInBackground = !useIsAppActive();
  useOnBecomingTrue(isInBackground, increaseTimesInBackground);
  return timesInBackground;
}

export function useMeasurements() {
  const { selectedBaby: baby, selectedBabyToken: token } = useSelectedBaby();
  const doctorMeasurements = useAppSelector((state) => state.BabyBook.growthData[token]);
  const parentMeasurements = useAppSelector((state) => state.BabyBook.patientGrowthData[token]);
  const fetchMeasurements = () =>
    Promise.all([BabyBookService.getGrowthMeasurementsData(token), BabyBookService.getPatientGrowthData(token)]);
  // After the app was in the background, the measurements can be outdated. As a dependency of the query, this number
  // then sets `isFresh` to false until new measurements arrive.
  const timesInBackground = useTimesInBackground();
  const measurementsQuery = useQueryAfterTransitions(fetchMeasurements, [token, timesInBackground], {
    enabled: !!token,
    refetchOnFocus: true,
  });
  return { baby, token, doctorMeasurements, parentMeasurements, ...measurementsQuery };
}
