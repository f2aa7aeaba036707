import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';

import { readAs } from '../replies/readAs';
import { reasonOf } from '../replies/reasonOf';
import type { Shape } from '../replies/shapes';
import type { RequestFailure } from './RequestFailure';
import type { Reply } from './requests';

/** Hands the work's outcome on; a failure goes into a crash report under the operation's name first. */
export const reported = <Value>(operation: string, work: Promise<Value>, extras?: unknown): Promise<Value> =>
  work.catch((failure: RequestFailure | undefined) => {
    const isBadReply = failure?._message === COMMON_TAG_MESSAGES.BAD_RESPONSE;
    const reason = isBadReply ? COMMON_TAG_MESSAGES.BAD_RESPONSE : COMMON_TAG_MESSAGES.UNEXPECTED_ERROR;
    logCrash(operation, reason)(failure, extras);
    throw failure;
  });

/** What most functions of a service are: the reply in its shape, and a crash report of any failure. */
export const typedReply = <Value>(operation: string, request: Promise<Reply>, shape: Shape<Value>): Promise<Value> =>
  reported(operation, request.then(readAs(shape)));

/** As `reported`, but the report says what was wrong with the reply. */
export const reportedInDetail = <Value>(operation: string, work: Promise<Value>): Promise<Value> =>
  work.catch((failure: RequestFailure | undefined) => {
    logCrash(operation, reasonOf(failure ?? {}, COMMON_TAG_MESSAGES.NO_DATA))(failure);
    throw failure;
  });
