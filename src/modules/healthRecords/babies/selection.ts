import { store } from '@/core/store/store';
import { getTokenFromPatientKey } from '@/modules/queueTokens/people/patientKey';

import { BabyBook } from '../babyBookSlice';

export function isSelectedBaby(recordToken: string): boolean {
  const { selectedBabyID: patientKey } = store.getState().BabyBook;
  return getTokenFromPatientKey(patientKey ?? '') === recordToken;
}

/** If the baby is already selected, does nothing, because `setSelectedBabyID` would clear the baby's data. */
export function selectBaby(babyID: string): void {
  if (store.getState().BabyBook.selectedBabyID !== babyID) store.dispatch(BabyBook.setSelectedBabyID(babyID));
}
