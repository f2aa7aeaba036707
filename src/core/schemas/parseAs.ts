import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';

import { isResponseOK } from '../requests/isResponseOK';
import type { RequestFailure } from '../requests/RequestFailure';
import type { ApiResponse } from '../requests/requests';
import { parseAndListInvalidObjects, type Schema } from './schema';

/**
 * Parses data from outside the app. Returns `undefined` if the data doesn't match the schema. If the schema allows it,
 * drops invalid parts and reports their field names. The report omits the values, because they may be medical data.
 */
export function parseWith<Value>(schema: Schema<Value>, input: unknown): Value | undefined {
  const { value, invalidObjects } = parseAndListInvalidObjects(schema, input);
  if (invalidObjects.length) {
    logCrash('DROPPED_RECORD', COMMON_TAG_MESSAGES.BAD_RESPONSE)(undefined, { fields: invalidObjects });
  }
  return value;
}

/**
 * Creates a function that returns the typed body of a response:
 * `_get(path`/doctor/${tag}`).then(parseAs(doctorResponseSchema))`. The function throws a `RequestFailure` if the
 * status isn't 200, or if the body is missing or doesn't match the schema.
 */
export const parseAs =
  <Value>(schema: Schema<Value>) =>
  (response: ApiResponse): Value => {
    const value = isResponseOK(response) ? parseWith(schema, response.data) : undefined;
    if (value !== undefined) return value;
    const failure: RequestFailure = {
      ...response,
      _message: 'BAD_RESPONSE',
      _isCancel: false,
      _TARGURL: response.config.url,
    };
    throw failure;
  };
