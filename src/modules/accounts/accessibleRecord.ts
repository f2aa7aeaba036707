import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getValueByKey } from '@/core/values';

import type { AccountDetails } from './types';

/** A token from a link can be any text, such as "constructor". `getValueByKey` ignores such inherited properties. */
const selectAccessibleRecord = (accountDetails: AccountDetails, patientToken = '') =>
  getValueByKey(accountDetails.validTokenObjectsByToken, patientToken);

/**
 * Returns a patient record (a patient's data at one doctor). Returns undefined if the account doesn't contain the
 * record or has no access to it.
 */
export const getAccessibleRecord = (patientToken?: string) =>
  selectAccessibleRecord(store.getState().Account.details, patientToken);

/** Like `getAccessibleRecord`, but renders the component again when the record changes. */
export const useAccessibleRecord = (patientToken?: string) =>
  useAppSelector((state) => selectAccessibleRecord(state.Account.details, patientToken));
