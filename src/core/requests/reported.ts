import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';

import { reasonOf } from '../replies/reasonOf';
import type { RequestFailure } from './RequestFailure';

/** Hands the work's outcome on; a failure goes into a crash report under the operation's name first. */
export const reported = <Value>(operation: string, work: Promise<Value>, extras?: unknown): Promise<Value> =>
  work.catch((failure: RequestFailure | undefined) => {
    const isBadReply = failure?._message === COMMON_TAG_MESSAGES.BAD_RESPONSE;
    const reason = isBadReply ? COMMON_TAG_MESSAGES.BAD_RESPONSE : COMMON_TAG_MESSAGES.UNEXPECTED_ERROR;
    logCrash(operation, reason)(failure, extras);
    throw failure;
  });

/** The same, but the report says what was wrong with the reply. */
export const reportedInDetail = <Value>(operation: string, work: Promise<Value>): Promise<Value> =>
  work.catch((failure: RequestFailure | undefined) => {
    logCrash(operation, reasonOf(failure ?? {}, COMMON_TAG_MESSAGES.NO_DATA))(failure);
    throw failure;
  });
