import { isAxiosError } from 'axios';

import { resultResponseSchema } from '../schemas/results';
import { AbortedRequest } from './PendingRequest';
import { parseBody } from './parseBody';
import { describeRequest, type SentRequest } from './SentRequest';
import type { Request } from './send';

/** What a failed request rejects with: the fields of the answer, if there was one, else the cause. */
export type RequestFailure = {
  status?: number;
  data?: unknown;
  headers?: Record<string, unknown>;
  message?: string;
  config?: SentRequest;
  /** The reason why the app ended it, else the client's own text. */
  _message: string;
  /** Replaced by a newer request or aborted: nobody is told. A time-out is a failure like any other. */
  _isCancel: boolean;
  /** The address as the caller gave it. */
  _TARGURL: string;
};

export function toRequestFailure(cause: unknown, request: Request): RequestFailure {
  const answer = isAxiosError(cause) ? cause.response : undefined;
  const message = cause instanceof Error ? cause.message : String(cause);
  return {
    ...(answer ? { status: answer.status, data: parseBody(answer.data), headers: { ...answer.headers } } : { message }),
    config: describeRequest(request),
    _message: message,
    _isCancel: cause instanceof AbortedRequest && cause.silent,
    _TARGURL: request.url,
  };
}

/**
 * Whether the back end was out of reach or in trouble, which tells nothing about the thing that was asked for: it may
 * come next time, while a refusal would come again. A page in place of the answer is an outage, too; a refusal has a
 * `result`. An error with words of its own has the reason as its `cause`, and no reason at all counts as an outage.
 */
export function isOutage(failure: unknown): boolean {
  if (!failure) return true;
  // What is fetched from elsewhere, such as a short link, fails as the client has it.
  if (isAxiosError(failure)) return isInTrouble(failure.response?.status);
  if (failure instanceof Error) return 'cause' in failure && isOutage(failure.cause);
  const { config, status, data, _isCancel = false } = failure as Partial<RequestFailure>;
  if (!config) return _isCancel;
  return isInTrouble(status) || (status === 200 && !resultResponseSchema(data));
}

/** For `catch`, where a refusal means that there is no such thing: only an outage remains a failure. */
export function rethrowOutage(failure: unknown): undefined {
  if (isOutage(failure)) throw failure;
}

const isInTrouble = (status?: number): boolean => status === undefined || status === 429 || status >= 500;
