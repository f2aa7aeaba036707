import axios, { AxiosHeaders } from 'axios';

import { resolveURL } from './apiBase';
import { AuthHeaders, type Credential } from './authorization';
import type { Method } from './constants';

export type RequestOptions = {
  /** How long a POST or PUT may take, 10 when missing. Every other request ends after 10 seconds at the latest. */
  timeoutSeconds?: number;
  'Content-Type'?: string;
  /** They win over every other header; an empty one is not sent. */
  headers?: Record<string, string | undefined>;
  onUploadProgress?: (progress: { loaded: number; total?: number }) => void;
  /** What crash reports call the address, for one that holds a secret. */
  reportedURL?: string;
};

export type Request = {
  method: Method;
  url: string;
  address: string;
  headers: AxiosHeaders;
  body: unknown;
  options: RequestOptions;
};

export function prepareRequest(
  method: Method,
  url: string,
  auth: Credential,
  body: unknown,
  options: RequestOptions,
): Request {
  const address = resolveURL(url);
  const isRead = method === 'GET' || method === 'HEAD';
  const headers = new AxiosHeaders();
  if (isRead) headers.set('Cache-Control', 'no-cache');
  else headers.setContentType(contentType(body, options));
  headers.set(AuthHeaders(auth, address));
  for (const [name, value] of Object.entries(options.headers ?? {})) {
    if (value) headers.set(name, value);
    else headers.delete(name);
  }
  return { method, url, address, headers, body: isRead ? undefined : body, options };
}

// A form gets its type on the way out, together with the boundary between its parts.
const contentType = (body: unknown, options: RequestOptions) =>
  body instanceof FormData ? false : (options['Content-Type'] ?? 'application/json');

/** The answer's body comes as text, so that each caller who waits for it can get a copy of its own. */
export const sendRequest = ({ method, address, headers, body, options }: Request, signal: AbortSignal) =>
  axios.request<string>({
    method,
    url: address,
    headers,
    data: body,
    signal,
    onUploadProgress: options.onUploadProgress,
    responseType: 'text',
    transformResponse: (text) => text,
  });
