import { AuthTypes } from '@/core/logging/vocabulary';
import type { TokenObject } from '@/core/tokenObject';

import { GetAccessToken } from './account';
import { isApiURL } from './apiBase';

type ReminderCredential = { apptconfirmationtoken?: string | null };

type AccountCredential = { accountAccessToken?: string };

type CredentialFields = Partial<TokenObject> & ReminderCredential & AccountCredential;

/** Without a credential, the request uses the access token of the signed-in account. */
export type Credential =
  /** A patient record. The request uses the record's `accesstoken`. */
  | Partial<TokenObject>
  | ReminderCredential
  | AccountCredential
  /** The complete Authorization header, used only if no account is signed in. */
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
    const {
      accountAccessToken: givenAccessToken,
      accesstoken: recordAccessToken,
      apptconfirmationtoken: reminderToken,
    }: CredentialFields = credential;
    if (givenAccessToken) return `${AuthTypes.Access} ${givenAccessToken}`;
    if (recordAccessToken) return `${AuthTypes.Token} ${recordAccessToken}`;
    if (reminderToken) return `ApptConfirmation ${reminderToken}`;
  }
  const signedInAccessToken = GetAccessToken();
  if (signedInAccessToken) return `${AuthTypes.Access} ${signedInAccessToken}`;
  // No account is signed in, so a text is used as the complete header.
  const isCompleteHeader = typeof credential === 'string' && credential !== '';
  return isCompleteHeader ? credential : undefined;
}
