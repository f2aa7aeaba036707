import { COMMON_TAG_MESSAGES, logCrash } from '@/core/logging/logging';
import { isResponseOK } from '@/core/requests/isResponseOK';
import type { Reply } from '@/core/requests/requests';

/** The record that a good reply holds. Anything else goes into a crash report under the operation's name. */
export async function ask<Body extends object>(operation: string, request: Promise<Reply>): Promise<Body> {
  const reply = await request.catch((failure) => {
    logCrash(operation, COMMON_TAG_MESSAGES.UNEXPECTED_ERROR)(failure);
    throw failure;
  });
  if (isResponseOK(reply) && isRecord(reply.data)) return reply.data as Body;
  logCrash(operation, COMMON_TAG_MESSAGES.BAD_RESPONSE)(reply);
  return Promise.reject();
}

const isRecord = (data: unknown) => typeof data === 'object' && data !== null && !Array.isArray(data);
