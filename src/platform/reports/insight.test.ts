/*
 * Calls the analytics, crash and session functions and then reads back from the sandbox what
 * arrived. The crash log and user live in module variables, so they outlast a single call.
 * `toMatchObject` ignores extra properties, but the list must have the same length and order,
 * which is why each call is awaited before the next.
 */
import { sandbox } from '@test/sandbox';

import { sendEvent, sendScreenView, setAnalyticsUser, setUserProperty } from './analytics';
import { logLine, recordError, setCrashUser } from './crashReports';
import {
  setSessionScreen,
  setSessionTag,
  setSessionUser,
  startNewSession,
  startSessionAnalytics,
} from './sessionAnalytics';

type Report = { kind: string };
const getReports = () => sandbox.get<Report[]>('/insight');

// Returns the promise, so a test starts only after the reports of the previous one are gone.
beforeEach(() => sandbox.delete('/insight'));

it('sends a crash report with the lines that were logged since the last report', async () => {
  setCrashUser('account-1');
  logLine('LOGIN: LOG_START');
  logLine('LOGIN_ERROBJECT: "refused"');
  await recordError(Object.assign(new Error('LOGIN: "refused"'), { name: 'LOGIN' }));
  // Nothing was logged since the first report, which emptied the log, so this one must arrive with
  // `log: []`.
  await recordError(new Error('next'));

  expect(await getReports()).toMatchObject([
    { kind: 'crash', name: 'LOGIN', log: ['LOGIN: LOG_START', 'LOGIN_ERROBJECT: "refused"'], userId: 'account-1' },
    { kind: 'crash', message: 'next', log: [] },
  ]);
});

it('reports the session with its user, tags and screens', async () => {
  await startSessionAnalytics();
  await startNewSession();
  await setSessionUser('account-1');
  await setSessionTag('isLoggedIn', 'yes');
  await setSessionScreen('Home');

  expect(await getReports()).toMatchObject([
    { kind: 'session-analytics', project: 'sandbox' },
    { kind: 'session' },
    { kind: 'session-user', userId: 'account-1' },
    { kind: 'session-tag', name: 'isLoggedIn', value: 'yes' },
    { kind: 'session-screen', name: 'Home' },
  ]);
});

it('reports events, screen views and users, and ignores a report that fails', async () => {
  // The fault hits just the next report: 'lost' is missing from the list below, while 'login'
  // arrives. `sendEvent('lost')` must still resolve, or its `await` would fail the test.
  await sandbox.addFault({ host: 'insight', status: 500 });
  await sendEvent('lost');
  await sendEvent('login', { source: 'Home' });
  await sendScreenView({ screen_name: 'Home' });
  await setAnalyticsUser('account-1');
  await setUserProperty('track_medicine_order', 'own');

  expect(await getReports()).toMatchObject([
    { kind: 'event', name: 'login', parameters: { source: 'Home' } },
    { kind: 'screen-view', parameters: { screen_name: 'Home' } },
    { kind: 'analytics-user', userId: 'account-1' },
    { kind: 'user-property', name: 'track_medicine_order', value: 'own' },
  ]);
});
