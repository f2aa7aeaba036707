import { summarizeBody } from '@/core/logging/summarizeBody';

import { extractAccountJWT } from './accessToken';
import { getApiBaseURL } from './apiBase';
import type { Request } from './send';

/** A request as it went out, without credentials and contents: what a crash report may tell of it. */
export type SentRequest = {
  method: string;
  url: string;
  baseURL: string;
  /** The names of those that it brought itself, which may carry a code. */
  headers: string[];
  /** Which fields the body had. */
  payload: unknown;
  /** Whose credential it carried, of which kind, and until when it runs. */
  finAuth: string;
  accountId: string;
  tokenExpiry: number;
};

export function describeRequest({ method, url, headers, body, options }: Request): SentRequest {
  const { Authorization } = headers.toJSON();
  return {
    method,
    url: options.reportedURL ?? url,
    baseURL: getApiBaseURL(),
    headers: Object.keys(headers.toJSON()),
    payload: summarizeBody(body),
    ...extractAccountJWT(typeof Authorization === 'string' ? Authorization : ''),
  };
}
