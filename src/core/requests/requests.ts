import type { Credential } from './authorization';
import type { Method } from './constants';

export type Reply<Data = unknown> = { status: number; data: Data; headers: Record<string, string> };

export type RequestOptions = {
  /** How long a POST or PUT may take, 10 when missing. Every other request ends after 10 seconds at the latest. */
  timeoutSeconds?: number;
  'Content-Type'?: string;
  /** They win over every other header; an empty one is not sent. */
  headers?: Record<string, string | undefined>;
  onUploadProgress?: (progress: { loaded: number; total?: number }) => void;
};

/** While `allowed` is false every request is refused before anything is sent. */
export const REQUEST_ALLOW_CONFIG = { allowed: true };

const defaultBody = { apn: 'randomid' };

export const _get = (
  url: string,
  auth?: Credential,
  options: RequestOptions = {},
  cancelDuplicates = true,
  useTimeout = true,
  requestKey = '',
) => _REQUEST('GET', url, auth, undefined, options, cancelDuplicates, useTimeout, requestKey);

export const _post = (
  url: string,
  auth?: Credential,
  body: unknown = defaultBody,
  options: RequestOptions = {},
  cancelDuplicates = false,
  useTimeout = true,
  requestKey = '',
) => _REQUEST('POST', url, auth, body, options, cancelDuplicates, useTimeout, requestKey);

export const _put = (
  url: string,
  auth?: Credential,
  body: unknown = defaultBody,
  options: RequestOptions = {},
  cancelDuplicates = false,
  useTimeout = true,
  requestKey = '',
) => _REQUEST('PUT', url, auth, body, options, cancelDuplicates, useTimeout, requestKey);

export const _delete = (
  url: string,
  auth?: Credential,
  body: unknown = defaultBody,
  options: RequestOptions = {},
  cancelDuplicates = true,
  useTimeout = true,
  requestKey = '',
) => _REQUEST('DELETE', url, auth, body, options, cancelDuplicates, useTimeout, requestKey);

export const _head = (
  url: string,
  options: RequestOptions = {},
  auth?: Credential,
  _body?: unknown,
  cancelDuplicates = false,
  useTimeout = true,
  requestKey = '',
) => _REQUEST('HEAD', url, auth, undefined, options, cancelDuplicates, useTimeout, requestKey);

export function _REQUEST(
  _method: Method,
  _url: string,
  _auth?: Credential,
  _body?: unknown,
  _options: RequestOptions = {},
  _cancelDuplicates = false,
  _useTimeout = true,
  _requestKey = '',
): Promise<Reply> {
  return Promise.reject(new Error('Not connected yet.'));
}

/** Ends every request in flight; their callers are not told. */
export function abortAllRequests(): void {}
