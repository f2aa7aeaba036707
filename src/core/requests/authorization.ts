import { AuthTypes } from '@/core/logging/vocabulary';
import type { TokenObject } from '@/core/tokenObject';

import { GetAccessToken } from './account';
import { isApiURL } from './apiBase';

/** Authorizes a request. Without a credential, the request uses the access token of the signed-in account. */
export type Credential =
  /** A patient record. The request uses the record's `accesstoken`. */
  | Partial<TokenObject>
  /** The token of an appointment reminder. */
  | { apptconfirmationtoken?: string | null }
  /** The access token of an account. By default, the request uses the access token of the signed-in account. */
  | { accountAccessToken?: string }
  /** A whole Authorization header, used only if no account is signed in. */
  | string
  | null
  | undefined;

/** Returns the Authorization header for a request to a full URL. Only the API gets credentials, never another host. */
export function AuthHeaders(credential: Credential, fullURL: string): { Authorization?: string } {
  if (!isApiURL(fullURL)) return {};
  const authorization = getAuthorization(credential);
  return authorization ? { Authorization: authorization } : {};
}

function getAuthorization(credential: Credential): string | undefined {
  if (credential && typeof credential === 'object') {
    if ('accountAccessToken' in credential && credential.accountAccessToken) {
      return `${AuthTypes.Access} ${credential.accountAccessToken}`;
    }
    if ('accesstoken' in credential && credential.accesstoken) return `${AuthTypes.Token} ${credential.accesstoken}`;
    if ('apptconfirmationtoken' in credential && credential.apptconfirmationtoken) {
      return `ApptConfirmation ${credential.apptconfirmationtoken}`;
    }
  }
  // The access token of the signed-in account has priority over a credential that is a whole header.
  const accessToken = GetAccessToken();
  if (accessToken) return `${AuthTypes.Access} ${accessToken}`;
  const isWholeHeader = typeof credential === 'string' && credential !== '';
  return isWholeHeader ? credential : undefined;
}
