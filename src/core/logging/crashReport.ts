import { appVersions } from '@/core/config';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { store } from '@/core/store/store';

import { redactedText, withoutQueries, withoutQuery } from './redact';
import { summarizeBody } from './summarizeBody';

type Failure = Partial<RequestFailure>;

/** Failures that say no more than that the connection was bad, or that nobody wanted the answer any more. */
const noLogging = [
  'timeout of 10000ms exceeded',
  'Network Error',
  'Network request failed',
  'canceled',
  'APP_ERROR_TIMEOUT_ABORTED',
];

export function isExpectedFailure(failure: unknown): boolean {
  const { _isCancel, message = '', _message = '' } = (failure ?? {}) as Failure;
  return !!_isCancel || noLogging.includes(message) || noLogging.includes(_message);
}

/** What is known of a failure, line by line. */
export function crashLines(tag: string, message: string, failure: unknown, extras: unknown[]): string[] {
  const tokens = Object.keys(store.getState().DoctorPatientsList.data);
  return [
    `${tag}: LOG_START`,
    ...(message ? [`${tag} | TAG MESSAGE: ${message}`] : []),
    ...(tokens.length ? [`Token List: ${redactedText(tokens)}`] : []),
    ...(failure ? failureLines(tag, failure) : []),
    ...extras.filter(isFilled).map((extra) => `${tag}__OTHERMES: ${redactedText(factsOf(extra))}`),
  ];
}

export function crashError(tag: string, message: string, failure: unknown): Error {
  const said = message && `: ${message}`;
  const error = new Error(`${tag}${said}___VERSIONS:${redactedText(appVersions)}`);
  error.name = tag;
  if (failure instanceof Error) {
    // A stack begins with the message. Its own addresses are left whole, since they end in the line's number.
    error.stack = failure.stack?.replace(failure.message, () => withoutQueries(failure.message));
  }
  return error;
}

function failureLines(tag: string, failure: unknown): string[] {
  const { config, message } = failure as Failure;
  const facts = `${tag}${config?.url ? '_NETWORK' : '_ERROBJECT'}: ${redactedText(factsOf(failure))}`;
  return message ? [facts, `${tag}: ${redactedText(message)}`] : [facts];
}

/** Of a reply or a failed request the outlines; anything else as it is. */
function factsOf(value: unknown): unknown {
  const { config, data, message, status, result } = value as Failure & { result?: unknown };
  // Only the back end's own answers have one.
  if (typeof result === 'number') return summarizeBody(value);
  if (!config?.url) return value;
  const { headers, url, ...request } = config;
  return {
    ...headers,
    ...request,
    url: withoutQuery(url),
    responseData: summarizeBody(data),
    errMessage: message,
    status,
  };
}

const isFilled = (extra: unknown) =>
  extra != null && extra !== '' && (typeof extra !== 'object' || Object.keys(extra).length > 0);
