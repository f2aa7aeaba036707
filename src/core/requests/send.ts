import axios, { AxiosHeaders } from 'axios';

import { resolveURL } from './apiBase';
import { AuthHeaders, type Credential } from './authorization';
import type { Method } from './constants';

export type RequestOptions = {
  /** 10 by default. Higher values only work for POST and PUT. */
  timeoutSeconds?: number;
  'Content-Type'?: string;
  /** These headers override all others. An empty value removes the header. */
  headers?: Record<string, string | undefined>;
  onUploadProgress?: (progress: { loaded: number; total?: number }) => void;
  /** Crash reports contain this URL in place of the actual URL. Needed if the actual URL contains a secret. */
  urlInCrashReports?: string;
};

type RequestInput = {
  method: Method;
  /** A full URL, or the path of an API endpoint. */
  url: string;
  credential: Credential;
  body: unknown;
  options: RequestOptions;
};

export type Request = Omit<RequestInput, 'credential'> & { fullURL: string; headers: AxiosHeaders };

export function prepareRequest({ method, url, credential, body, options }: RequestInput): Request {
  const fullURL = resolveURL(url);
  const isRead = method === 'GET' || method === 'HEAD';
  const headers = new AxiosHeaders();
  if (isRead) headers.set('Cache-Control', 'no-cache');
  else headers.setContentType(getContentType(body, options));
  headers.set(AuthHeaders(credential, fullURL));
  for (const [name, value] of Object.entries(options.headers ?? {})) {
    if (value) headers.set(name, value);
    else headers.delete(name);
  }
  return { method, url, fullURL, headers, body: isRead ? undefined : body, options };
}

function getContentType(body: unknown, options: RequestOptions): string | false {
  // `false` lets the HTTP client set the content type. For a form, it contains the boundary between the form's parts.
  if (body instanceof FormData) return false;
  return options['Content-Type'] ?? 'application/json';
}

/** Returns the response's body as text. Duplicate requests share this text, and each caller parses its own copy. */
export const sendRequest = ({ method, fullURL, headers, body, options }: Request, signal: AbortSignal) =>
  axios.request<string>({
    method,
    url: fullURL,
    headers,
    data: body,
    signal,
    onUploadProgress: options.onUploadProgress,
    responseType: 'text',
    transformResponse: (text) => text,
  });
