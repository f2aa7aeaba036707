import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

/** The signed-in account's credential. */
export const GetAccessToken = (): string | undefined => store.getState().Account.accessToken || undefined;

/** The account's entries for patient records that it may use. */
export const getValidAccountTokens = (): TokenObject[] => store.getState().Account.details.validTokenObjects;

/** The account's own entry for a patient record. */
export const getTokenObject = (token: string): TokenObject | undefined =>
  store.getState().Account.details.tokens.find((entry) => entry.token === token);
