/*
 * Checks what crash reports and analytics events contain once they have left the app. Each test
 * logs something through the real store, then fetches the result from the sandbox's `/insight`
 * with receiveReport, which also deletes it. Logging calls don't wait for the sending, so
 * receiveReport polls until exactly one report is there. Signing out and emptying the server
 * before each test keeps accounts and reports from leaking into the next one.
 */
import { sandbox } from '@test/sandbox';
import { waitFor } from '@testing-library/react';

import { appConfig } from '@/core/config';
import { _get, _post } from '@/core/requests/requests';
import { Debug } from '@/core/slices/debug';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';

import { appendEventName, logCrash, logDoctorSearch, logEvent, screenTracker } from './logging';

type Report = { kind: string; name: string; message: string; log: string[]; parameters: Record<string, unknown> };

/** Waits for the only report or event that has been sent, and removes it from the server. */
async function receiveReport(): Promise<Report> {
  const fetchReports = () => sandbox.get<Report[]>('/insight');
  // Two reports fail this check as well as none, so a test must fetch each report before it logs
  // another.
  await waitFor(async () => expect(await fetchReports()).toHaveLength(1));
  const [report] = await fetchReports();
  await sandbox.delete('/insight');
  return report as Report;
}

/**
 * Only the middle part of the token carries data. Its `exp` and `accountid` come back in the crash
 * report as `tokenExpiry` and `accountId`.
 */
const tokenPayload = btoa(JSON.stringify({ exp: 99, accountid: 'account-1' }));
const accessToken = `head.${tokenPayload}.signature`;

beforeEach(async () => {
  // logEvent prefers the account in the store to the one in the parameters, so a leftover sign-in
  // would break the test in which nobody is signed in.
  store.dispatch(Account.logout());
  await sandbox.delete('/insight');
});

describe('a crash report', () => {
  it.each([
    ['a code', { code: 'SECRET', result: 'seen' }],
    ['credentials at any depth', { result: 'seen', list: [{ call: { rtcToken: 'SECRET' }, accesstoken: 'SECRET' }] }],
    ['every kind of verify token', { mobileverifytoken: 'SECRET', verify_token: 'SECRET', result: 'seen' }],
    ['header names in any case', { headers: { Authorization: 'SECRET', apikey: 'SECRET', Accept: 'seen' } }],
    ['device ids', { deviceId: 'SECRET', fcmToken: 'SECRET', system: 'seen' }],
    ['health data', { diagnosis: 'SECRET', birthdate: 'SECRET', clinicid: 'seen' }],
    ['the query string of a URL', { uri: 'https://files.example/seen.pdf?signature=SECRET' }],
    ['the hash of a URL in a text', 'Cannot open https://files.example/seen#SECRET'],
    ['the query string of a URL in an error message', new Error('https://files.example/seen?SECRET')],
  ])('omits %s', async (_, value) => {
    const logAsFailure = () => logCrash('TAG')(value);
    // The message and the extras take another path than the failure: each is converted to JSON on
    // its own, and there is no failure line.
    const logAsMessageAndExtra = () => logCrash('TAG', value)(undefined, value);
    for (const log of [logAsFailure, logAsMessageAndExtra]) {
      log();
      const text = JSON.stringify(await receiveReport());
      // Proves that the value did get into the report, since an empty report would also contain no
      // "SECRET".
      expect(text).toContain('seen');
      expect(text).not.toContain('SECRET');
    }
  });

  it('describes a failed request by its account, the names of its fields and the result', async () => {
    store.dispatch(Account.updateAccessToken(accessToken));
    await sandbox.addFault({ path: '/api/', status: 500, body: { result: -5, summary: 'SECRET' } });
    // The empty `note` is missing from the expected `payload.fields`, which list only `complaint`.
    const body = { complaint: 'SECRET', note: '' };
    await _post('/patient/verify?code=SECRET', null, body, { headers: { token: 'SECRET' } }).catch(
      logCrash('VERIFY', 'NON_200'),
    );

    const { name, message, log } = await receiveReport();
    // The quotation marks around NON_200 appear because the message is converted to JSON, even if
    // it is plain text.
    expect({ name, message }).toEqual({
      name: 'VERIFY',
      message: `VERIFY: "NON_200"___VERSIONS:${JSON.stringify(appConfig.appVersions)}`,
    });
    expect(log.slice(0, 2)).toEqual(['VERIFY: LOG_START', 'VERIFY | TAG MESSAGE: "NON_200"']);
    // The failure is the third line only while the store holds no patient records; otherwise the
    // "Token List" line would come before it. The "_NETWORK" in the prefix shows that the failure
    // had a `config` with a URL.
    expect(JSON.parse(log[2]?.replace('VERIFY_NETWORK: ', '') ?? '')).toMatchObject({
      finAuth: 'Access',
      accountId: 'account-1',
      tokenExpiry: 99,
      url: '/patient/verify',
      method: 'POST',
      payload: { fields: ['complaint'] },
      responseData: { result: -5, fields: ['result', 'summary'] },
      status: 500,
    });
    // Searches all lines, including those after the third. The word "signature" is the last part
    // of the access token.
    expect(log.join()).not.toMatch(/SECRET|signature/);
  });

  it('describes a response only by its result code and the names of its fields', async () => {
    // The numeric `result` marks the value as a response body. `doctor` is null and therefore not
    // listed among the fields.
    logCrash('DETAILS')({ result: -5, patient: { name: 'SECRET' }, doctor: null });
    const { log } = await receiveReport();
    expect(log[1]).toBe('DETAILS_ERROBJECT: {"result":-5,"fields":["result","patient"]}');
  });

  it('is not sent for a lost connection or a cancelled request', async () => {
    await sandbox.addFault({ path: '/api/', status: 'drop' });
    await _get('/time').catch(logCrash('LOST'));
    logCrash('CANCELLED')({ _isCancel: true });
    // Serves as a marker: if one of the two failures above were reported too, receiveReport would
    // find more than one report. Without a message, failure or extras, the log has just its first
    // line.
    logCrash('LAST')();

    expect(await receiveReport()).toMatchObject({ name: 'LAST', log: ['LAST: LOG_START'] });
  });
});

describe('an analytics event', () => {
  // The letter is added before the name is cut to 40 characters, so 45 nines become "a" and 39
  // nines.
  it.each([
    ['Click', 'Click'],
    ['_click', 'a_click'],
    ['9'.repeat(45), `a${'9'.repeat(39)}`],
    [appendEventName('Click'), 'Click'],
    [appendEventName('Click', 'home'), 'Click_home'],
  ])('has a name that the analytics service accepts: %s', async (name, expectedName) => {
    logEvent(name)();
    expect(await receiveReport()).toMatchObject({ kind: 'event', name: expectedName });
  });

  it.each([
    ['the signed-in account', accessToken, 'account-1'],
    ['the account in the parameters if nobody is signed in', '', 'given'],
  ])('contains the id of %s', async (_, storedToken, accountid) => {
    if (storedToken) store.dispatch(Account.updateAccessToken(storedToken));
    logEvent('Click')({ accountid: 'given', origin: 'Home' });
    expect(await receiveReport()).toMatchObject({
      parameters: { accountid, origin: 'Home', appVersion: '20250731_380' },
    });
  });

  it('for a doctor search contains only the filters that are set', async () => {
    // An empty list is joined to an empty text, which buildSearchParams drops like the empty name
    // and the fee of 0. Options may be objects with a name or plain texts.
    logDoctorSearch({
      name: '',
      specializations: [{ name: 'A' }, { name: 'B' }],
      hmos: [],
      time: ['AM', 'PM'],
      fee: 0,
    });
    expect(await receiveReport()).toMatchObject({
      name: 'search_doctor',
      parameters: { search_filter_specialization: 'A, B', search_filter_time: 'AM, PM' },
    });
  });

  it('is saved for the debug menu if event logging is enabled', async () => {
    // Without this, screenTracker still sends the screen view but saves nothing in the store.
    store.dispatch(Debug.toggleLogEvents(true));
    screenTracker('Tabbed/Home', { tab: 1 });
    expect(await receiveReport()).toMatchObject({ kind: 'screen-view', parameters: { screen_name: 'Home', tab: 1 } });

    const { LogEvents } = store.getState().Debug.debugFeatures;
    // The saved entry has the screen under `analytics_screen`, while the one sent to the server
    // uses `screen_name`.
    expect(LogEvents?.events).toMatchObject([
      { name: 'screen_view', parameters: { analytics_screen: 'Home', tab: 1 } },
    ]);
  });
});
