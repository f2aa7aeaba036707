import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';

import { describeBadResponse } from '../schemas/describeBadResponse';
import { parseAs } from '../schemas/parseAs';
import type { Schema } from '../schemas/schema';
import type { RequestFailure } from './RequestFailure';
import type { ApiResponse } from './requests';

/** Hands the work's outcome on; a failure goes into a crash report under the operation's name first. */
export const withCrashReport = <Value>(operation: string, work: Promise<Value>, extras?: unknown): Promise<Value> =>
  work.catch((failure: RequestFailure | undefined) => {
    const isBadReply = failure?._message === COMMON_TAG_MESSAGES.BAD_RESPONSE;
    const reason = isBadReply ? COMMON_TAG_MESSAGES.BAD_RESPONSE : COMMON_TAG_MESSAGES.UNEXPECTED_ERROR;
    logCrash(operation, reason)(failure, extras);
    throw failure;
  });

/** What most functions of a service are: the reply in its shape, and a crash report of any failure. */
export const parseResponse = <Value>(
  operation: string,
  request: Promise<ApiResponse>,
  shape: Schema<Value>,
): Promise<Value> => withCrashReport(operation, request.then(parseAs(shape)));

/** As `withCrashReport`, but the report says what was wrong with the reply. */
export const withDetailedCrashReport = <Value>(operation: string, work: Promise<Value>): Promise<Value> =>
  work.catch((failure: RequestFailure | undefined) => {
    logCrash(operation, describeBadResponse(failure ?? {}, COMMON_TAG_MESSAGES.NO_DATA))(failure);
    throw failure;
  });
