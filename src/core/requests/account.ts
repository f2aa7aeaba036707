import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

export const GetAccessToken = (): string | undefined => store.getState().Account.accessToken || undefined;

/** The account's verified patient records. A patient record is a patient's data at one doctor. */
export const getValidAccountTokens = (): TokenObject[] => store.getState().Account.details.validTokenObjects;

/** Finds a patient record of the account by its token. Also finds unverified records. */
export const getTokenObject = (token: string): TokenObject | undefined =>
  store.getState().Account.details.tokens.find((tokenObject) => tokenObject.token === token);
