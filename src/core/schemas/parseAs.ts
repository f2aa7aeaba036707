import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';

import { isResponseOK } from '../requests/isResponseOK';
import type { RequestFailure } from '../requests/RequestFailure';
import type { ApiResponse } from '../requests/requests';
import { readNotingDrops, type Schema } from './schema';

/** Reads what came from outside. A record that is left out goes to the crash log, by the names of its fields alone. */
export function parseWith<Value>(shape: Schema<Value>, given: unknown): Value | undefined {
  const { value, drops } = readNotingDrops(shape, given);
  if (drops.length) logCrash('DROPPED_RECORD', COMMON_TAG_MESSAGES.BAD_RESPONSE)(undefined, { fields: drops });
  return value;
}

/**
 * Types a reply where it comes in: `_get(path`/doctor/${tag}`).then(parseAs(doctorResponseSchema))`.
 * One of another shape, or without status 200 and a body, is a failure like any other.
 */
export const parseAs =
  <Value>(shape: Schema<Value>) =>
  (reply: ApiResponse): Value => {
    const value = isResponseOK(reply) ? parseWith(shape, reply.data) : undefined;
    if (value !== undefined) return value;
    const failure: RequestFailure = {
      ...reply,
      _message: 'BAD_RESPONSE',
      _isCancel: false,
      _TARGURL: reply.config.url,
    };
    throw failure;
  };
