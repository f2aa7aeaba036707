import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import type { RequestFailure } from '@/core/requests/RequestFailure';

/** Creates a handler for `catch` that sends a crash report and throws the failure again. */
export const reportFailure =
  (tag: string, requestName: string, ...extras: unknown[]) =>
  (failure?: Partial<RequestFailure>): never => {
    const isBadResponse = failure?._message === COMMON_TAG_MESSAGES.BAD_RESPONSE;
    const extraMessage = isBadResponse ? 'Bad response' : '';
    logCrash(tag, `type: ${requestName}`)(failure, [{ extraMessage }, ...extras]);
    throw failure;
  };
