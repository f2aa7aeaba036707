import { store } from '@/core/store/store';
import { getTokenOfPatient } from '@/modules/queueTokens/people/patientKey';

import { BabyBook } from '../babyBookSlice';

export const isSelectedBaby = (token: string): boolean =>
  getTokenOfPatient(store.getState().BabyBook.selectedBabyID ?? '') === token;

/** Selecting the same baby again would empty its records, and nothing would fetch them anew. */
export function selectBaby(id: string): void {
  if (store.getState().BabyBook.selectedBabyID !== id) store.dispatch(BabyBook.setSelectedBabyID(id));
}
