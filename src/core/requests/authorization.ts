import type { TokenObject } from '@/core/tokenObject';

import { GetAccessToken } from './account';

/** Whose credential a request carries; the account's own where nothing better is given. */
export type Credential = Partial<TokenObject> | { apptconfirmationtoken?: string | null } | string | null | undefined;

/** The Authorization header of a request to the API. No other host ever gets it. */
export function authorizationFor(auth: Credential): string | undefined {
  if (auth && typeof auth === 'object') {
    if ('accesstoken' in auth && auth.accesstoken) return `Token ${auth.accesstoken}`;
    if ('apptconfirmationtoken' in auth && auth.apptconfirmationtoken) {
      return `ApptConfirmation ${auth.apptconfirmationtoken}`;
    }
  }
  const accessToken = GetAccessToken();
  if (accessToken) return `Access ${accessToken}`;
  return typeof auth === 'string' && auth ? auth : undefined;
}
