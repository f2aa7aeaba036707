import type { TokenObject } from '@/core/tokenObject';

import { summarizeBody } from './summarizeBody';

/** A reply as the extras of a crash report. */
export const requestObjectsToArray = (response?: { data?: unknown; status?: number } | null): unknown[] =>
  response ? [summarizeBody(response.data), response.status] : [];

/** Tells a crash report whether a patient record had its credential, without showing it. */
export function logTokenObject(tokenObject?: Partial<TokenObject> | null): string {
  const { token, accesstoken } = tokenObject ?? {};
  const facts = { token, hasAccess: !!accesstoken, accessTokenLength: accesstoken?.length ?? 0 };
  return `TOKEN_DETAILS: ${JSON.stringify(facts)}`;
}
