import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getOwnEntry } from '@/core/values';

import type { AccountDetails } from './types';

// A link may name anything.
const recordIn = (details: AccountDetails, token = '') => getOwnEntry(details.validTokenObjectsByToken, token);

/** The account's entry for a patient record, with its credential, while the account may use it. */
export const getValidRecord = (token?: string) => recordIn(store.getState().Account.details, token);

export const useValidRecord = (token?: string) => useAppSelector((state) => recordIn(state.Account.details, token));
