import { extractAccountJWT } from '@/modules/accounts/accessToken';

import { apiBase } from './apiBase';
import type { Request } from './send';

/** A request as it went out, without its credentials: what a crash report may tell of it. */
export type SentRequest = {
  method: string;
  url: string;
  baseURL: string;
  headers: Record<string, unknown>;
  data?: unknown;
  /** Whose credential it carried, of which kind, and until when it runs. */
  finAuth: string;
  accountId: string;
  tokenExpiry: number;
};

export function describeRequest({ method, url, headers, body, options }: Request): SentRequest {
  const { Authorization, apikey, ...harmless } = headers.toJSON();
  return {
    method,
    url: options.reportedURL ?? url,
    baseURL: apiBase(),
    headers: harmless,
    data: body,
    ...extractAccountJWT(typeof Authorization === 'string' ? Authorization : ''),
  };
}
