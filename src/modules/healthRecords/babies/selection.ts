import { store } from '@/core/store/store';
import { getTokenFromPatientKey } from '@/modules/queueTokens/people/patientKey';

import { BabyBook } from '../babyBookSlice';

export const isSelectedBaby = (token: string): boolean =>
  getTokenFromPatientKey(store.getState().BabyBook.selectedBabyID ?? '') === token;

/**
 * Selects a baby, unless it is already selected. The action would then clear the baby's data, and no screen would fetch
 * it again.
 */
export function selectBaby(id: string): void {
  if (store.getState().BabyBook.selectedBabyID !== id) store.dispatch(BabyBook.setSelectedBabyID(id));
}
