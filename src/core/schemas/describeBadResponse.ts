import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';

import type { RequestFailure } from '../requests/RequestFailure';

type Failure = Partial<RequestFailure>;

/** Returns the reason why `parseAs` has rejected a response, and '' for all other failures. */
export function describeBadResponse({ _message, status, data }: Failure, emptyBodyReason: string): string {
  const isFromParseAs = _message === COMMON_TAG_MESSAGES.BAD_RESPONSE;
  if (!isFromParseAs) return '';
  if (status !== 200) return COMMON_TAG_MESSAGES.NON_200;
  if (!data) return emptyBodyReason;
  const { result } = data as { result?: unknown };
  // Not every response has a `result`.
  const hasFailureResult = result !== undefined && Number(result) !== 1;
  if (hasFailureResult) return COMMON_TAG_MESSAGES.RESULT_NOT_1;
  // The `result` is valid, so another field of the body doesn't match the schema.
  return COMMON_TAG_MESSAGES.NON_ARRAY;
}
