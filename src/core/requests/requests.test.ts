import { control } from '@test/control';
import { waitFor } from '@testing-library/react';

import { appConfig, settings } from '@/core/config';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';

import { setEnvironment } from './apiBase';
import { cancelWrapper } from './cancelWrapper';
import { _delete, _get, _head, _post, _put, abortAllRequests, REQUEST_ALLOW_CONFIG } from './requests';

const arrived = () => waitFor(async () => expect(await control.calls('/')).toHaveLength(1));
const signIn = (accessToken: string) => store.dispatch(Account.updateAccessToken(accessToken));

beforeEach(async () => {
  store.dispatch(Account.logout());
  REQUEST_ALLOW_CONFIG.allowed = true;
  setEnvironment('production');
  await control.delete('/calls');
  await control.delete('/faults');
});

describe('the credential', () => {
  const patientRecord = { token: 'q1', accesstoken: 'record' };

  it.each([
    ['the account’s own', '/time', null, {}, 'Access jwt'],
    ['also at a whole address of the API', `${appConfig.apiURL}/time`, null, {}, 'Access jwt'],
    ['a patient record’s', '/time', patientRecord, {}, 'Token record'],
    ['a record without one', '/time', { token: 'q1' }, {}, 'Access jwt'],
    ['a confirmation’s', '/time', { apptconfirmationtoken: 'c1' }, {}, 'ApptConfirmation c1'],
    ['the caller’s header', '/time', patientRecord, { authorization: 'Session s1' }, 'Session s1'],
    ['none where the caller wants none', '/time', null, { Authorization: '' }, undefined],
    ['none for the payment gateway', `${settings.paymentURL}api/time`, '', {}, undefined],
    ['none for the directory', `${settings.directoryURL}api/time`, patientRecord, {}, undefined],
    ['none for the other environment', `${settings.stagingURL}api/time`, null, {}, undefined],
    ['none for a host that only begins like the API', `${settings.filesURL}?${appConfig.apiURL}/`, null, {}, undefined],
  ])('is %s', async (_, url, auth, headers, expected) => {
    signIn('jwt');
    await _get(url, auth, { headers }).catch(() => {});
    // Most of these hosts don’t tell the time.
    await control.delete('/calls/unknown');

    const [call, ...others] = await control.calls('/');
    expect(others).toEqual([]);
    expect(call?.authorization).toBe(expected);
  });

  it('follows the account to the staging environment', async () => {
    signIn('jwt');
    setEnvironment('staging');
    await _get('/time');

    expect(await control.calls('/')).toMatchObject([{ host: 'staging', authorization: 'Access jwt' }]);
  });
});

describe('equal requests in flight', () => {
  it('give both callers the newer one’s answer, each a copy of its own', async () => {
    await control.fault({ path: '/api/time', delay: 500, status: 500 });
    const first = _get('/time');
    await arrived();

    const [older, newer] = await Promise.all([first, _get('/time')]);
    expect(older.data).toEqual(newer.data);
    expect(older.data).not.toBe(newer.data);
  });

  it('give the older caller the newer one’s time', async () => {
    await control.fault({ path: '/api/time', delay: 1000, times: 2 });
    jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask', 'performance', 'Date'] });
    const failed = jest.fn();
    _get('/time').catch(failed);
    await jest.advanceTimersByTimeAsync(6000);
    _get('/time').catch(failed);

    await jest.advanceTimersByTimeAsync(9999);
    expect(failed).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    jest.useRealTimers();
    expect(failed).toHaveBeenCalledTimes(2);
  });

  it('are not equal when they carry different credentials', async () => {
    await control.fault({ path: '/api/time', delay: 100, body: { for: 'a' }, status: 200 });
    await control.fault({ path: '/api/time', delay: 100, body: { for: 'b' }, status: 200 });
    const first = _get('/time', { accesstoken: 'a' });
    await arrived();

    const replies = await Promise.all([first, _get('/time', { accesstoken: 'b' })]);
    expect(replies.map(({ data }) => data)).toEqual([{ for: 'a' }, { for: 'b' }]);
  });

  it('drop the older one in silence under a key of the caller’s own', async () => {
    await control.fault({ path: '/api/time', delay: 500 });
    const older = _get('/time', null, {}, true, true, 'list').catch((failure) => failure);
    const newer = _get('/version', null, {}, true, true, 'list');

    expect(await older).toMatchObject({ _isCancel: true });
    expect(await newer).toMatchObject({ status: 200 });
  });

  it('run side by side when they write', async () => {
    await control.fault({ path: '/api/time', status: 200, body: 1, delay: 50 });
    await control.fault({ path: '/api/time', status: 200, body: 2 });
    const replies = await Promise.all([_post('/time'), _post('/time')]);

    expect(replies.map(({ data }) => data).sort()).toEqual([1, 2]);
  });
});

describe('a request without an answer of its own', () => {
  it.each([
    ['a refused one', { status: 403, body: { result: -9 } } as const, { status: 403, data: { result: -9 } }],
    ['a lost connection', { status: 'drop' } as const, { message: 'Network Error' }],
  ])('fails: %s', async (_, fault, expected) => {
    await control.fault({ path: '/api/time', ...fault });
    await expect(_get('/time')).rejects.toMatchObject({ ...expected, _isCancel: false, _TARGURL: '/time' });
  });

  it.each([
    ['GET', 10, () => _get('/time', null, { timeoutSeconds: 20 })],
    ['HEAD', 5, () => _head('/time', { timeoutSeconds: 5 })],
    ['DELETE', 10, () => _delete('/time', null, {}, {}, true, false)],
    ['POST', 10, () => _post('/time')],
    ['PUT', 60, () => _put('/time', null, {}, { timeoutSeconds: 60 })],
  ])('fails when its time is up: %s after %i seconds', async (_, seconds, ask) => {
    await control.fault({ path: '/api/time', delay: 1000 });
    jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask', 'performance', 'Date'] });
    const ended = jest.fn();
    ask().catch(cancelWrapper({ action: ended }));

    await jest.advanceTimersByTimeAsync(seconds * 1000 - 1);
    expect(ended).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    jest.useRealTimers();
    expect(ended.mock.calls).toMatchObject([[{ message: 'APP_ERROR_TIMEOUT_ABORTED', _isCancel: false }]]);
  });

  it('ends in silence when all are aborted, also one that waits for a newer one', async () => {
    await control.fault({ path: '/api/', delay: 500, times: 3 });
    const requests = [_get('/time'), _get('/time'), _post('/version')];
    abortAllRequests();

    const outcomes = await Promise.allSettled(requests);
    const aborted = { reason: { _isCancel: true, _message: 'FORCE_ABORT' } };
    expect(outcomes).toMatchObject([aborted, aborted, aborted]);
  });

  it('is refused while requests are off, and leaves those in flight alone', async () => {
    await control.fault({ path: '/api/time', delay: 100 });
    const running = _get('/time', null, {}, true, true, 'key');
    REQUEST_ALLOW_CONFIG.allowed = false;

    await expect(_get('/time', null, {}, true, true, 'key')).rejects.toMatchObject({
      message: 'REQUEST_ALLOW_CONFIG DISABLED',
    });
    expect(await running).toMatchObject({ status: 200 });
    expect(await control.calls('/')).toHaveLength(1);
  });
});

it.each([
  ['a record', { name: 'Ana' }, {}, 'application/json'],
  ['nothing', undefined, {}, 'application/json'],
  ['a form', picture(), { 'Content-Type': 'multipart/form-data' }, expect.stringMatching(/^multipart.*boundary=/)],
])('names the type of its body: %s', async (_, body, options, contentType) => {
  await control.fault({ path: '/api/time', status: 200, body: {} });
  await _post('/time', null, body, options);
  expect(await control.calls('/')).toMatchObject([{ contentType }]);
});

function picture() {
  const form = new FormData();
  form.append('file', new Blob(['picture']), 'id.png');
  return form;
}
