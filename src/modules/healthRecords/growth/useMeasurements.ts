import { useReducer } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useAppSelector } from '@/core/store/useAppSelector';

import { useSelectedBaby } from '../babies/useSelectedBaby';
import { BabyBookService } from '../service';
import { useBabyRead } from '../useBabyRead';

/** The selected baby's measurements by the doctor and by the parent, read whenever the patient comes to the screen. */
export function useMeasurements() {
  const { selectedBaby: baby, selectedBabyToken: token } = useSelectedBaby();
  const doctors = useAppSelector((state) => state.BabyBook.growthData[token]);
  const parents = useAppSelector((state) => state.BabyBook.patientGrowthData[token]);
  const read = () =>
    Promise.all([BabyBookService.getGrowthMeasurementsData(token), BabyBookService.getPatientGrowthData(token)]);
  // What was known before the app was left says nothing of how the baby is now.
  const [timesLeft, countLeaving] = useReducer((times: number) => times + 1, 0);
  useOnBecomingTrue(!useIsAppActive(), countLeaving);
  const reading = useBabyRead(read, [token, timesLeft], { enabled: !!token, refetchOnFocus: true });
  return { baby, token, doctors, parents, ...reading };
}
