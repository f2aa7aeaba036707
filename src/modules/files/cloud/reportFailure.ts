import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import type { RequestFailure } from '@/core/requests/RequestFailure';

/** Writes a failed fetch or upload into a crash report, and hands it on. */
export const reportFailure =
  (tag: string, type: string, ...extras: unknown[]) =>
  (failure?: Partial<RequestFailure>): never => {
    const extraMessage = failure?._message === COMMON_TAG_MESSAGES.BAD_RESPONSE ? 'Bad response' : '';
    logCrash(tag, `type: ${type}`)(failure, [{ extraMessage }, ...extras]);
    throw failure;
  };
