import type { TokenObject } from '@/core/tokenObject';

import { summarizeBody } from './summarizeBody';

/** Turns a response into the `extras` of `logCrash`. */
export const requestObjectsToArray = (response?: { data?: unknown; status?: number } | null): unknown[] =>
  response ? [summarizeBody(response.data), response.status] : [];

/**
 * Describes the access token of a patient record for a crash report, without the access token itself. The record's
 * `token` is an id, not a secret.
 */
export function logTokenObject(tokenObject?: Partial<TokenObject> | null): string {
  const { token: recordToken, accesstoken: accessToken } = tokenObject ?? {};
  const details = { token: recordToken, hasAccess: !!accessToken, accessTokenLength: accessToken?.length ?? 0 };
  return `TOKEN_DETAILS: ${JSON.stringify(details)}`;
}
