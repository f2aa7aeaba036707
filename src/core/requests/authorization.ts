import type { TokenObject } from '@/core/tokenObject';

/** Whose credential a request carries; the account's own where nothing is given. */
export type Credential = Partial<TokenObject> | { apptconfirmationtoken?: string | null } | string | null | undefined;
