import { appVersions } from '@/core/config';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { store } from '@/core/store/store';

import { outline } from './outline';
import { redactedText, withoutQuery } from './redact';

type Failure = Partial<RequestFailure> & { stack?: string };

/** Failures that say no more than that the connection was bad, or that nobody wanted the answer any more. */
const expected = [
  'timeout of 10000ms exceeded',
  'Network Error',
  'Network request failed',
  'canceled',
  'APP_ERROR_TIMEOUT_ABORTED',
];

export function isExpected(failure: unknown): boolean {
  const { _isCancel, message = '', _message = '' } = (failure ?? {}) as Failure;
  return !!_isCancel || expected.includes(message) || expected.includes(_message);
}

/** What is known of a failure, line by line. */
export function crashLines(tag: string, message: string, failure: unknown, extras: unknown[]): string[] {
  const tokens = Object.keys(store.getState().DoctorPatientsList.data);
  return [
    `${tag}: LOG_START`,
    ...(message ? [`${tag} | TAG MESSAGE: ${message}`] : []),
    ...(tokens.length ? [`Token List: ${redactedText(tokens)}`] : []),
    ...(failure ? failureLines(tag, failure) : []),
    ...extras.filter(isFilled).map((extra) => `${tag}__OTHERMES: ${redactedText(extra)}`),
  ];
}

export function crashError(tag: string, message: string, failure: unknown): Error {
  const said = message && `: ${message}`;
  const error = new Error(`${tag}${said}___VERSIONS:${redactedText(appVersions)}`);
  error.name = tag;
  if (failure instanceof Error) error.stack = failure.stack;
  return error;
}

function failureLines(tag: string, failure: unknown): string[] {
  const { config, message } = failure as Failure;
  const facts = config?.url
    ? `${tag}_NETWORK: ${redactedText(networkFacts(failure as Failure))}`
    : `${tag}_ERROBJECT: ${redactedText(failure)}`;
  return message ? [facts, `${tag}: ${redactedText(message)}`] : [facts];
}

function networkFacts({ config, data, message, status }: Failure) {
  if (!config) return;
  const { headers, tokenExpiry, accountId, finAuth, baseURL, url, method } = config;
  return {
    ...headers,
    tokenExpiry,
    accountId,
    finAuth,
    baseURL,
    url: withoutQuery(url),
    method,
    payload: outline(config.data),
    responseData: outline(data),
    errMessage: message,
    status,
  };
}

const isFilled = (extra: unknown) =>
  extra != null && extra !== '' && (typeof extra !== 'object' || Object.keys(extra).length > 0);
