import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { ownValue } from '@/core/values';

import type { AccountDetails } from './types';

// A link may name anything.
const recordIn = (details: AccountDetails, token = '') => ownValue(details.validTokenObjectsByToken, token);

/** The account's entry for a patient record, with its credential, while the account may use it. */
export const validRecordOf = (token?: string) => recordIn(store.getState().Account.details, token);

export const useValidRecord = (token?: string) => useAppSelector((state) => recordIn(state.Account.details, token));
