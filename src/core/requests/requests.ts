import { AuthHeaders, type Credential } from './authorization';
import { type Method, NO_PUSH_TOKEN } from './constants';
import { PendingRequest } from './PendingRequest';
import { parseBody } from './parseBody';
import { type RequestFailure, toRequestFailure } from './RequestFailure';
import { describeRequest, type SentRequest } from './SentRequest';
import { prepareRequest, type Request, type RequestOptions, sendRequest } from './send';

/** The body is what the wire brought: read it with `parseAs`. */
export type ApiResponse = {
  status: number;
  data: unknown;
  headers: Record<string, unknown>;
  config: SentRequest;
};

/** While `allowed` is false every request is refused before anything is sent. */
export const REQUEST_ALLOW_CONFIG = { allowed: true };

const defaultBody = { apn: NO_PUSH_TOKEN };

type RefusalListener = (url: string) => void;
const refusalListeners = new Set<RefusalListener>();

/** Tells of each address that the API refuses to the account's own credential, until the result is called. */
export function onForbidden(listener: RefusalListener): () => void {
  refusalListeners.add(listener);
  return () => void refusalListeners.delete(listener);
}

export const _get = (
  url: string,
  auth?: Credential,
  options: RequestOptions = {},
  cancelDuplicates = true,
  useTimeout = true,
  requestKey = '',
) => _REQUEST('GET', url, auth, undefined, options, cancelDuplicates, useTimeout, requestKey);

const withBody =
  (method: Method, cancelsByDefault: boolean) =>
  (
    url: string,
    auth?: Credential,
    body: unknown = defaultBody,
    options: RequestOptions = {},
    cancelDuplicates = cancelsByDefault,
    useTimeout = true,
    requestKey = '',
  ) =>
    _REQUEST(method, url, auth, body, options, cancelDuplicates, useTimeout, requestKey);

export const _post = withBody('POST', false);
export const _put = withBody('PUT', false);
export const _delete = withBody('DELETE', true);

export const _head = (
  url: string,
  options: RequestOptions = {},
  auth?: Credential,
  _body?: unknown,
  cancelDuplicates = false,
  useTimeout = true,
  requestKey = '',
) => _REQUEST('HEAD', url, auth, undefined, options, cancelDuplicates, useTimeout, requestKey);

/** The one road to every server. */
async function _REQUEST(
  method: Method,
  url: string,
  auth?: Credential,
  body: unknown = defaultBody,
  options: RequestOptions = {},
  cancelDuplicates = false,
  useTimeout = true,
  requestKey = '',
): Promise<ApiResponse> {
  if (!REQUEST_ALLOW_CONFIG.allowed) throw refusal(url);
  const request = prepareRequest(method, url, auth, body, options);
  const flight = new PendingRequest(requestKey || (cancelDuplicates ? keyOf(request) : ''), (signal) =>
    sendRequest(request, signal),
  );
  const limit = timeLimit(request, useTimeout);
  if (limit) flight.abortAfter(limit);
  if (cancelDuplicates) flight.replaceOlder(!requestKey);

  try {
    const { status, data, headers } = await flight.outcome;
    return { status, data: parseBody(data), headers: { ...headers }, config: describeRequest(request) };
  } catch (cause) {
    const failure = toRequestFailure(cause, request);
    if (failure.status === 403 && isOfAccount(request)) for (const tell of refusalListeners) tell(url);
    throw failure;
  }
}

function isOfAccount({ address, headers }: Request): boolean {
  const { Authorization } = AuthHeaders(undefined, address);
  return !!Authorization && headers.get('Authorization') === Authorization;
}

/** Ends every request in flight; their callers are not told. */
export const abortAllRequests = () => PendingRequest.abortAll();

const keyOf = ({ method, address, headers, body }: Request) =>
  JSON.stringify([method, address, headers.get('Authorization'), body]);

/** In seconds; only an upload may take as long as it needs. */
function timeLimit({ method, options: { timeoutSeconds = 10 } }: Request, useTimeout: boolean): number | undefined {
  const isWrite = method === 'POST' || method === 'PUT';
  if (!useTimeout) return isWrite ? undefined : 10;
  return isWrite ? timeoutSeconds : Math.min(timeoutSeconds, 10);
}

function refusal(url: string): RequestFailure {
  const message = 'REQUEST_ALLOW_CONFIG DISABLED';
  return { message, _message: message, _isCancel: false, _TARGURL: url };
}
