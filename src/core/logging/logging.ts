import { appVersions } from '@/core/config';
import { toISOString } from '@/core/dates/instants';
import { Debug } from '@/core/slices/debug';
import { store } from '@/core/store/store';
import { sendEvent, sendScreenView } from '@/platform/reports/analytics';
import { logLine, recordError } from '@/platform/reports/crashReports';

import { createLogLines, createReportError, isExpectedFailure } from './crashReport';
import { getScreenID } from './getScreenID';
import { removeQueriesInText, toRedactedJSON } from './redact';
import { buildSearchParams, type SearchFilters } from './searchParameters';

type EventParameters = Record<string, unknown>;

/** The analytics service accepts event names up to this length. */
const maxEventNameLength = 40;

/** Sends an event to the analytics service: `logEvent('Click')({ origin: 'Home' })`. */
export const logEvent =
  (name: string) =>
  (parameters: EventParameters = {}): void => {
    const accountid = store.getState().Account.accountId || parameters.accountid || 'null';
    const appVersion = `${appVersions.internalVersion}_${appVersions.codepushVersion}`;
    sendAndKeepEvent(toValidEventName(name), { ...removeQueries(parameters), appVersion, accountid });
  };

export const appendEventName = (name: string, suffix = ''): string =>
  (suffix ? `${name}_${suffix}` : name).slice(0, maxEventNameLength);

/** Does nothing. Developers can set a breakpoint here. @unused */
export const logDebug =
  (..._tags: unknown[]) =>
  (..._values: unknown[]): void => {};

export const logPress = (analyticsID?: string): void => {
  if (analyticsID) logEvent('Click')({ origin: analyticsID });
};

/** Tells the analytics service that the patient has opened a screen. */
export function screenTracker(routeName: string, parameters: EventParameters = {}): void {
  const screenID = getScreenID(routeName);
  keepForDebugMenu('screen_view', { analytics_screen: screenID, ...parameters });
  void sendScreenView({ screen_class: screenID, screen_name: screenID, ...parameters });
}

export function logDoctorSearch(filters: SearchFilters): void {
  sendAndKeepEvent('search_doctor', buildSearchParams(filters));
}

/**
 * Reports a failure: `fetchCoupons().catch(logCrash('GET_COUPONS'))`. The report contains no credentials, no personal
 * details and no contents of requests.
 */
export const logCrash =
  (tag: string, message: unknown = '') =>
  (failure?: unknown, extras: unknown = []): void => {
    if (isExpectedFailure(failure)) return;
    const redactedMessage = message ? toRedactedJSON(message) : '';
    const extraList = [extras].flat();
    createLogLines(tag, redactedMessage, failure, extraList).forEach(logLine);
    void recordError(createReportError(tag, redactedMessage, failure));
  };

/** The analytics service accepts only event names that start with a letter. */
function toValidEventName(name: string) {
  const startsWithLetter = /^\p{L}/u.test(name);
  return appendEventName(startsWithLetter ? name : `a${name}`);
}

function sendAndKeepEvent(name: string, parameters: EventParameters): void {
  keepForDebugMenu(name, parameters);
  void sendEvent(name, parameters);
}

/** Removes the query strings of all URLs in the parameters, because they can contain signatures or codes. */
function removeQueries(parameters: EventParameters): EventParameters {
  const entries = Object.entries(parameters).map(([name, value]) => {
    const safeValue = typeof value === 'string' ? removeQueriesInText(value) : value;
    return [name, safeValue];
  });
  return Object.fromEntries(entries);
}

function keepForDebugMenu(name: string, parameters: EventParameters): void {
  if (!store.getState().Debug.debugFeatures.LogEvents?.enabled) return;
  store.dispatch(Debug.saveLogEvent({ name, parameters, timestamp: toISOString() }));
}
