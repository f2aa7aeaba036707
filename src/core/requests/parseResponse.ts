import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';

import { describeBadResponse } from '../schemas/describeBadResponse';
import { parseAs } from '../schemas/parseAs';
import type { Schema } from '../schemas/schema';
import type { RequestFailure } from './RequestFailure';
import type { ApiResponse } from './requests';

/** Returns the promise's outcome. A failure is also sent as a crash report with the operation's name. */
export const withCrashReport = <Value>(operation: string, promise: Promise<Value>, extras?: unknown): Promise<Value> =>
  promise.catch((failure: RequestFailure | undefined) => {
    const isBadResponse = failure?._message === COMMON_TAG_MESSAGES.BAD_RESPONSE;
    const reason = isBadResponse ? COMMON_TAG_MESSAGES.BAD_RESPONSE : COMMON_TAG_MESSAGES.UNEXPECTED_ERROR;
    const reportFailure = logCrash(operation, reason);
    reportFailure(failure, extras);
    throw failure;
  });

/** Parses the response with the schema. Sends a crash report if the request fails or the response is invalid. */
export const parseResponse = <Value>(
  operation: string,
  request: Promise<ApiResponse>,
  schema: Schema<Value>,
): Promise<Value> => withCrashReport(operation, request.then(parseAs(schema)));

/** Like `withCrashReport`, but the crash report also says why the response was invalid. */
export const withDetailedCrashReport = <Value>(operation: string, promise: Promise<Value>): Promise<Value> =>
  promise.catch((failure: RequestFailure | undefined) => {
    const reason = describeBadResponse(failure ?? {}, COMMON_TAG_MESSAGES.NO_DATA);
    const reportFailure = logCrash(operation, reason);
    reportFailure(failure);
    throw failure;
  });
