import { quietMoment } from '@/core/hooks/afterInteractions';
import { useRead } from '@/core/hooks/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';

import { useSelectedBaby } from '../babies/useSelectedBaby';
import { BabyBookService } from '../service';

/** The selected baby's measurements by the doctor and by the parent, read whenever the patient comes to the screen. */
export function useMeasurements() {
  const { selectedBaby: baby, selectedBabyToken: token } = useSelectedBaby();
  const doctors = useAppSelector((state) => state.BabyBook.growthData[token]);
  const parents = useAppSelector((state) => state.BabyBook.patientGrowthData[token]);

  async function read(isAskedFor: boolean) {
    if (!isAskedFor) await quietMoment();
    await Promise.all([BabyBookService.getGrowthMeasurementsData(token), BabyBookService.getPatientGrowthData(token)]);
  }
  const reading = useRead(read, { key: token, isWanted: !!token, follows: true });
  /** Old values don't tell how the baby is now. One list alone doesn't even tell which value is the latest. */
  const isFresh = reading.isKnown && reading.failure === undefined;
  return { baby, token, doctors, parents, isFresh, ...reading };
}
