import { AuthTypes } from '@/core/logging/vocabulary';
import type { TokenObject } from '@/core/tokenObject';

import { GetAccessToken } from './account';
import { isApiURL } from './apiBase';

/** Whose credential a request carries; the account's own where nothing better is given. */
export type Credential =
  | Partial<TokenObject>
  | { apptconfirmationtoken?: string | null }
  | { accountAccess?: string }
  | string
  | null
  | undefined;

/** The Authorization header of a request to a whole address. No host but the API ever gets one. */
export function AuthHeaders(auth: Credential, address: string): { Authorization?: string } {
  const authorization = isApiURL(address) && authorizationFor(auth);
  return authorization ? { Authorization: authorization } : {};
}

function authorizationFor(auth: Credential): string | undefined {
  if (auth && typeof auth === 'object') {
    if ('accountAccess' in auth && auth.accountAccess) return `${AuthTypes.Access} ${auth.accountAccess}`;
    if ('accesstoken' in auth && auth.accesstoken) return `${AuthTypes.Token} ${auth.accesstoken}`;
    if ('apptconfirmationtoken' in auth && auth.apptconfirmationtoken) {
      return `ApptConfirmation ${auth.apptconfirmationtoken}`;
    }
  }
  const accessToken = GetAccessToken();
  if (accessToken) return `${AuthTypes.Access} ${accessToken}`;
  return typeof auth === 'string' && auth ? auth : undefined;
}
