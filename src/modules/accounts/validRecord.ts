import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

/** The account's entry for a patient record, with its credential, while the account may use it. */
export const validRecordOf = (token = '') => store.getState().Account.details.validTokenObjectsByToken[token];

export const useValidRecord = (token = '') =>
  useAppSelector((state) => state.Account.details.validTokenObjectsByToken[token]);
