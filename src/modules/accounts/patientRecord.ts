import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getValueByKey } from '@/core/values';

import type { AccountDetails } from './types';

/** A token from a link can be any text, such as "constructor". `getValueByKey` ignores such inherited properties. */
const selectPatientRecord = (accountDetails: AccountDetails, patientToken = '') =>
  getValueByKey(accountDetails.validTokenObjectsByToken, patientToken);

/**
 * Returns a patient record (a patient's data at one doctor). Returns undefined if the account doesn't contain the
 * record or has no access to it.
 */
export const getPatientRecord = (patientToken?: string) =>
  selectPatientRecord(store.getState().Account.details, patientToken);

/** Like `getPatientRecord`, but renders the component again when the record changes. */
export const usePatientRecord = (patientToken?: string) =>
  useAppSelector((state) => selectPatientRecord(state.Account.details, patientToken));
