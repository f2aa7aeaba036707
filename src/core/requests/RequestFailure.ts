import { isAxiosError } from 'axios';

import { resultResponseSchema } from '../schemas/results';
import { describeRequest, type RequestDescription } from './describeRequest';
import { AbortedRequest } from './PendingRequest';
import { parseBody } from './parseBody';
import type { Request } from './send';

/** The error of a failed request. Contains the fields of the response, if there was one. */
export type RequestFailure = {
  status?: number;
  data?: unknown;
  headers?: Record<string, unknown>;
  /** The same text as `_message`. Missing if there was a response. */
  message?: string;
  /** Describes the request in crash reports. This is not the `config` of the HTTP client. */
  config?: RequestDescription;
  /** One of `ABORT_MESSAGES` if the app aborted the request, otherwise the message of the HTTP client. */
  _message: string;
  /** Whether the app cancelled the request, so that the patient should see no error. A timeout doesn't count. */
  _isCancel: boolean;
  /** The URL that was passed to `_get`, `_post` or a similar function. */
  _TARGURL: string;
};

export function toRequestFailure(error: unknown, request: Request): RequestFailure {
  const response = isAxiosError(error) ? error.response : undefined;
  const errorText = error instanceof Error ? error.message : String(error);
  const isCancelledByApp = error instanceof AbortedRequest && !error.isTimeout;
  const outcome = response
    ? { status: response.status, data: parseBody(response.data), headers: { ...response.headers } }
    : { message: errorText };
  return {
    ...outcome,
    config: describeRequest(request),
    _message: errorText,
    _isCancel: isCancelledByApp,
    _TARGURL: request.url,
  };
}

/**
 * Whether the back end could not be reached or had an internal problem. The same request may succeed later, so it can
 * be retried. All other failures are rejections: the back end would reject the request again.
 *
 * Two other cases count as an outage too: a cancelled request, which the back end hasn't rejected, and a missing
 * failure, because some functions of this app reject without a reason.
 */
export function isOutage(failure: unknown): boolean {
  if (!failure) return true;
  // Requests to other servers, such as the short link service, fail with the error of the HTTP client.
  if (isAxiosError(failure)) return isOutageStatus(failure.response?.status);
  if (failure instanceof Error) {
    // `cause` is the failure of a request. An `undefined` cause counts too, so check whether the field exists.
    const isCausedByRequest = 'cause' in failure;
    return isCausedByRequest && isOutage(failure.cause);
  }

  const { config, status, data, _isCancel: isCancelled = false } = failure as Partial<RequestFailure>;
  if (isCancelled) return true;
  // Some functions throw only the body of a response, which has no `config`. The back end has responded, so this is no
  // outage.
  if (!config) return false;
  // With status 200, a rejection by the back end contains a `result`. Without one, another server has responded, for
  // example with a web page.
  const isFromOtherServer = status === 200 && !resultResponseSchema(data);
  return isOutageStatus(status) || isFromOtherServer;
}

/**
 * For `_get(url).catch(rethrowIfOutage)`. If the back end has rejected the request, for example because the data
 * doesn't exist, the result is `undefined`.
 */
export function rethrowIfOutage(failure: unknown): undefined {
  if (isOutage(failure)) throw failure;
}

/** No status means that there was no response. 429 means "too many requests". */
const isOutageStatus = (status?: number): boolean => status === undefined || status === 429 || status >= 500;
