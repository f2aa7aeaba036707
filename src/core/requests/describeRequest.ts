import { summarizeBody } from '@/core/logging/summarizeBody';

import { extractAccountJWT } from './accessToken';
import { getApiBaseURL } from './apiBase';
import type { Request } from './send';

/** Describes a request in a crash report. Contains no credentials and no medical data. */
export type RequestDescription = {
  method: string;
  url: string;
  baseURL: string;
  /** Only the header names, because the values can contain credentials. */
  headers: string[];
  /** The names of the body's fields. */
  payload: unknown;
  /** The type of credential, such as "Access" for the account's access token. */
  finAuth: string;
  /** The account that the access token belongs to. */
  accountId: string;
  tokenExpiry: number;
};

export function describeRequest({ method, url, headers, body, options }: Request): RequestDescription {
  const headerValues = headers.toJSON();
  const headerNames = Object.keys(headerValues);
  const { Authorization } = headerValues;
  const authorizationHeader = typeof Authorization === 'string' ? Authorization : '';
  const { tokenExpiry, accountId, finAuth } = extractAccountJWT(authorizationHeader);
  return {
    method,
    url: options.urlInCrashReports ?? url,
    baseURL: getApiBaseURL(),
    headers: headerNames,
    payload: summarizeBody(body),
    tokenExpiry,
    accountId,
    finAuth,
  };
}
