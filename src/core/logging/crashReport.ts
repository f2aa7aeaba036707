import { appVersions } from '@/core/config';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { store } from '@/core/store/store';

import { removeQueriesInText, removeQuery, toRedactedJSON } from './redact';
import { summarizeBody } from './summarizeBody';

type Failure = Partial<RequestFailure>;

/** The messages of failures that are not reported: connection problems and cancelled requests. */
const expectedMessages = [
  'timeout of 10000ms exceeded',
  'Network Error',
  'Network request failed',
  'canceled',
  'APP_ERROR_TIMEOUT_ABORTED',
];

export function isExpectedFailure(failure: unknown): boolean {
  const { _isCancel, message = '', _message = '' } = (failure ?? {}) as Failure;
  return !!_isCancel || expectedMessages.includes(message) || expectedMessages.includes(_message);
}

export function createLogLines(tag: string, message: string, failure: unknown, extras: unknown[]): string[] {
  const recordTokens = Object.keys(store.getState().DoctorPatientsList.data);
  const lines = [`${tag}: LOG_START`];
  if (message) lines.push(`${tag} | TAG MESSAGE: ${message}`);
  if (recordTokens.length) lines.push(`Token List: ${toRedactedJSON(recordTokens)}`);
  if (failure) lines.push(...createFailureLines(tag, failure));
  for (const extra of extras.filter(isFilled)) {
    const otherMessage = toRedactedJSON(summarizeIfResponse(extra));
    lines.push(`${tag}__OTHERMES: ${otherMessage}`);
  }
  return lines;
}

export function createReportError(tag: string, message: string, failure: unknown): Error {
  const messageSuffix = message && `: ${message}`;
  const versionSuffix = `___VERSIONS:${toRedactedJSON(appVersions)}`;
  const error = new Error(`${tag}${messageSuffix}${versionSuffix}`);
  error.name = tag;
  if (failure instanceof Error) {
    // Only the message can contain private URLs. In the other lines of the stack trace, `removeQueriesInText` could
    // remove the line numbers.
    const getSafeMessage = () => removeQueriesInText(failure.message);
    // Pass a function, because `replace` would interpret a "$" in a text.
    error.stack = failure.stack?.replace(failure.message, getSafeMessage);
  }
  return error;
}

function createFailureLines(tag: string, failure: unknown): string[] {
  const { config, message } = failure as Failure;
  const lineType = config?.url ? '_NETWORK' : '_ERROBJECT';
  const failureLine = `${tag}${lineType}: ${toRedactedJSON(summarizeIfResponse(failure))}`;
  return message ? [failureLine, `${tag}: ${toRedactedJSON(message)}`] : [failureLine];
}

/** Responses can contain medical data, which must not get into crash reports. */
function summarizeIfResponse(value: unknown): unknown {
  const { config, data, message, status, result } = value as Failure & { result?: unknown };
  // Only the bodies of responses have a numeric `result`.
  const isResponseBody = typeof result === 'number';
  if (isResponseBody) return summarizeBody(value);

  // Responses and failed requests have a `config` with the URL. Report all other values unchanged.
  if (!config?.url) return value;
  // `config` contains only the names of the headers, because their values can be secret.
  const { headers: headerNames, url, ...otherDetails } = config;
  // The list becomes an object, such as { 0: 'Authorization', 1: 'Content-Type' }.
  const numberedHeaderNames = { ...headerNames };
  return {
    ...numberedHeaderNames,
    ...otherDetails,
    url: removeQuery(url),
    responseData: summarizeBody(data),
    errMessage: message,
    status,
  };
}

const isFilled = (extra: unknown) =>
  extra != null && extra !== '' && (typeof extra !== 'object' || Object.keys(extra).length > 0);
