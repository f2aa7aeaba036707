import { control } from '@test/control';
import { waitFor } from '@testing-library/react';

import { appConfig } from '@/core/config';
import { _get, _post } from '@/core/requests/requests';
import { Debug } from '@/core/slices/debug';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';

import { appendEventName, logCrash, logDoctorSearch, logEvent, screenTracker } from './logging';

type Report = { kind: string; name: string; message: string; log: string[]; parameters: Record<string, unknown> };

async function nextReport(): Promise<Report> {
  const reports = () => control.get<Report[]>('/insight');
  await waitFor(async () => expect(await reports()).toHaveLength(1));
  const [report] = await reports();
  await control.delete('/insight');
  return report as Report;
}

const payload = btoa(JSON.stringify({ exp: 99, accountid: 'account-1' }));
const accessToken = `head.${payload}.signature`;

beforeEach(async () => {
  store.dispatch(Account.logout());
  await control.delete('/insight');
});

describe('a crash report', () => {
  it.each([
    ['a code', { code: 'SECRET', result: 'seen' }],
    ['credentials at any depth', { result: 'seen', list: [{ call: { rtcToken: 'SECRET' }, accesstoken: 'SECRET' }] }],
    ['every kind of verify token', { mobileverifytoken: 'SECRET', verify_token: 'SECRET', result: 'seen' }],
    ['header names in any case', { headers: { Authorization: 'SECRET', apikey: 'SECRET', Accept: 'seen' } }],
    ['device ids', { deviceId: 'SECRET', fcmToken: 'SECRET', system: 'seen' }],
    ['health data', { diagnosis: 'SECRET', birthdate: 'SECRET', clinicid: 'seen' }],
    ['what follows an address', { uri: 'https://files.example/seen.pdf?signature=SECRET' }],
    ['an address within a text', 'Cannot open https://files.example/seen#SECRET'],
    ['an error’s message', new Error('https://files.example/seen?SECRET')],
  ])('leaves out %s', async (_, value) => {
    for (const report of [() => logCrash('TAG')(value), () => logCrash('TAG', value)(undefined, value)]) {
      report();
      const text = JSON.stringify(await nextReport());
      expect(text).toContain('seen');
      expect(text).not.toContain('SECRET');
    }
  });

  it('tells of a failed request whose it was, what was filled in and how it ended', async () => {
    store.dispatch(Account.updateAccessToken(accessToken));
    await control.fault({ path: '/api/', status: 500, body: { result: -5, summary: 'SECRET' } });
    const body = { complaint: 'SECRET', note: '' };
    await _post('/patient/verify?code=SECRET', null, body, { headers: { token: 'SECRET' } }).catch(
      logCrash('VERIFY', 'NON_200'),
    );

    const { name, message, log } = await nextReport();
    expect({ name, message }).toEqual({
      name: 'VERIFY',
      message: `VERIFY: "NON_200"___VERSIONS:${JSON.stringify(appConfig.appVersions)}`,
    });
    expect(log.slice(0, 2)).toEqual(['VERIFY: LOG_START', 'VERIFY | TAG MESSAGE: "NON_200"']);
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
    expect(log.join()).not.toMatch(/SECRET|signature/);
  });

  it('tells of a refusal only how it ended and what was filled in', async () => {
    logCrash('DETAILS')({ result: -5, patient: { name: 'SECRET' }, doctor: null });
    const { log } = await nextReport();
    expect(log[1]).toBe('DETAILS_ERROBJECT: {"result":-5,"fields":["result","patient"]}');
  });

  it('is not written for a lost connection or an overtaken request', async () => {
    await control.fault({ path: '/api/', status: 'drop' });
    await _get('/time').catch(logCrash('LOST'));
    logCrash('OVERTAKEN')({ _isCancel: true });
    logCrash('LAST')();

    expect(await nextReport()).toMatchObject({ name: 'LAST', log: ['LAST: LOG_START'] });
  });
});

describe('an event', () => {
  it.each([
    ['Click', 'Click'],
    ['_click', 'a_click'],
    ['9'.repeat(45), `a${'9'.repeat(39)}`],
    [appendEventName('Click'), 'Click'],
    [appendEventName('Click', 'home'), 'Click_home'],
  ])('has a name that the service takes: %s', async (name, sent) => {
    logEvent(name)();
    expect(await nextReport()).toMatchObject({ kind: 'event', name: sent });
  });

  it.each([
    ['the signed-in account', accessToken, 'account-1'],
    ['the account that the caller names', '', 'given'],
  ])('belongs to %s', async (_, token, accountid) => {
    if (token) store.dispatch(Account.updateAccessToken(token));
    logEvent('Click')({ accountid: 'given', origin: 'Home' });
    expect(await nextReport()).toMatchObject({ parameters: { accountid, origin: 'Home', appVersion: '20250731_380' } });
  });

  it('of a doctor search holds the filters that are set', async () => {
    logDoctorSearch({
      name: '',
      specializations: [{ name: 'A' }, { name: 'B' }],
      hmos: [],
      time: ['AM', 'PM'],
      fee: 0,
    });
    expect(await nextReport()).toMatchObject({
      name: 'search_doctor',
      parameters: { search_filter_specialization: 'A, B', search_filter_time: 'AM, PM' },
    });
  });

  it('is kept for the debug menu while that records', async () => {
    store.dispatch(Debug.toggleLogEvents(true));
    screenTracker('Tabbed/Home', { tab: 1 });
    expect(await nextReport()).toMatchObject({ kind: 'screen-view', parameters: { screen_name: 'Home', tab: 1 } });

    const { LogEvents } = store.getState().Debug.debugFeatures;
    expect(LogEvents?.events).toMatchObject([
      { name: 'screen_view', parameters: { analytics_screen: 'Home', tab: 1 } },
    ]);
  });
});
