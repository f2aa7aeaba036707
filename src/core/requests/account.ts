import type { TokenObject } from '@/core/tokenObject';

/** The signed-in account's credential. */
export const GetAccessToken = (): string | undefined => undefined;

/** The account's own entry for a patient record; null while the account holds no list. */
export const getTokenObject = (_token: string): TokenObject | null | undefined => null;

export const getValidAccountTokens = (): TokenObject[] => [];
