import { appVersions } from '@/core/config';
import { toISOString } from '@/core/dates/instants';
import { Debug } from '@/core/slices/debug';
import { store } from '@/core/store/store';
import { sendEvent, sendScreenView } from '@/platform/reports/analytics';
import { logLine, recordError } from '@/platform/reports/crashReports';

import { crashError, crashLines, isExpectedFailure } from './crashReport';
import { redactedText, withoutQueries } from './redact';
import { screenIDOf } from './screenIDOf';
import { buildSearchParams, type SearchFilters } from './searchParameters';

type Parameters = Record<string, unknown>;

/** Of an event, in characters. */
const longestName = 40;

export const logEvent =
  (name: string) =>
  (parameters: Parameters = {}): void => {
    const accountid = store.getState().Account.accountId || parameters.accountid || 'null';
    const appVersion = `${appVersions.internalVersion}_${appVersions.codepushVersion}`;
    send(eventName(name), { ...withPlainAddresses(parameters), appVersion, accountid });
  };

/** An event's name with something added, as long as the analytics service takes it. */
export const appendEventName = (name: string, suffix = ''): string =>
  (suffix ? `${name}_${suffix}` : name).slice(0, longestName);

/** Writes nothing: a place to look on from while developing. @unused */
export const logDebug =
  (..._tags: unknown[]) =>
  (..._values: unknown[]): void => {};

/** Counts a press of the control that has this id in analytics; one without an id isn't counted. */
export const logPress = (analyticsID?: string): void => {
  if (analyticsID) logEvent('Click')({ origin: analyticsID });
};

export function screenTracker(routeName: string, parameters: Parameters = {}): void {
  const screen = screenIDOf(routeName);
  keepForDebugMenu('screen_view', { analytics_screen: screen, ...parameters });
  void sendScreenView({ screen_class: screen, screen_name: screen, ...parameters });
}

export function logDoctorSearch(filters: SearchFilters): void {
  send('search_doctor', buildSearchParams(filters));
}

/**
 * Reports that something failed: `logCrash('GET_COUPONS')(failure)`. The first half alone serves as a failure handler.
 * Credentials, personal details and the contents of requests stay out of the report.
 */
export const logCrash =
  (tag: string, message: unknown = '') =>
  (failure?: unknown, extras: unknown = []): void => {
    if (isExpectedFailure(failure)) return;
    const said = message ? redactedText(message) : '';
    crashLines(tag, said, failure, [extras].flat()).forEach(logLine);
    void recordError(crashError(tag, said, failure));
  };

/** The analytics service takes names that begin with a letter. */
const eventName = (name: string) => appendEventName(/^\p{L}/u.test(name) ? name : `a${name}`);

function send(name: string, parameters: Parameters): void {
  keepForDebugMenu(name, parameters);
  void sendEvent(name, parameters);
}

const withPlainAddresses = (parameters: Parameters): Parameters =>
  Object.fromEntries(
    Object.entries(parameters).map(([name, value]) => [
      name,
      typeof value === 'string' ? withoutQueries(value) : value,
    ]),
  );

function keepForDebugMenu(name: string, parameters: Parameters): void {
  if (!store.getState().Debug.debugFeatures.LogEvents?.enabled) return;
  store.dispatch(Debug.saveLogEvent({ name, parameters, timestamp: toISOString() }));
}
