import { sandbox } from '@test/sandbox';
import { waitFor } from '@testing-library/react';

import { appConfig, settings } from '@/core/config';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';

import { setEnvironment } from './apiBase';
import { cancelWrapper } from './cancelWrapper';
import { _delete, _get, _head, _post, _put, abortAllRequests, REQUEST_ALLOW_CONFIG } from './requests';

const waitForFirstCall = () => waitFor(async () => expect(await sandbox.getRequests('/')).toHaveLength(1));
const signIn = (accessToken: string) => store.dispatch(Account.updateAccessToken(accessToken));

beforeEach(async () => {
  store.dispatch(Account.logout());
  REQUEST_ALLOW_CONFIG.allowed = true;
  setEnvironment('production');
  await sandbox.delete('/calls');
  await sandbox.delete('/faults');
});

describe('the Authorization header', () => {
  const patientRecord = { token: 'q1', accesstoken: 'record' };

  it.each([
    ['the account’s access token', '/time', null, {}, 'Access jwt'],
    ['the account’s access token for a full API URL', `${appConfig.apiURL}/time`, null, {}, 'Access jwt'],
    ['a patient record’s access token', '/time', patientRecord, {}, 'Token record'],
    ['the account’s access token if the record has none', '/time', { token: 'q1' }, {}, 'Access jwt'],
    ['a reminder’s token', '/time', { apptconfirmationtoken: 'c1' }, {}, 'ApptConfirmation c1'],
    ['the caller’s own header', '/time', patientRecord, { authorization: 'Session s1' }, 'Session s1'],
    ['missing if the caller passes an empty one', '/time', null, { Authorization: '' }, undefined],
    ['missing for the payment gateway', `${settings.paymentURL}api/time`, '', {}, undefined],
    ['missing for the doctor directory', `${settings.directoryURL}api/time`, patientRecord, {}, undefined],
    ['missing for the other environment', `${settings.stagingURL}api/time`, null, {}, undefined],
    [
      'missing for a host with the API’s URL in its query',
      `${settings.filesURL}?${appConfig.apiURL}/`,
      null,
      {},
      undefined,
    ],
  ])('is %s', async (_, url, credential, headers, expectedHeader) => {
    signIn('jwt');
    await _get(url, credential, { headers }).catch(() => {});
    // Most of the other hosts don't have this endpoint. Clear the list of unknown calls, which would make the test
    // fail.
    await sandbox.delete('/calls/unknown');

    const [call, ...otherCalls] = await sandbox.getRequests('/');
    expect(otherCalls).toEqual([]);
    expect(call?.authorization).toBe(expectedHeader);
  });

  it('is also sent to the staging environment after a switch', async () => {
    signIn('jwt');
    setEnvironment('staging');
    await _get('/time');

    expect(await sandbox.getRequests('/')).toMatchObject([{ host: 'staging', authorization: 'Access jwt' }]);
  });
});

describe('duplicate requests', () => {
  it('both return the newer response, as separate copies', async () => {
    await sandbox.addFault({ path: '/api/time', delay: 500, status: 500 });
    const olderRequest = _get('/time');
    await waitForFirstCall();

    const [olderResponse, newerResponse] = await Promise.all([olderRequest, _get('/time')]);
    expect(olderResponse.data).toEqual(newerResponse.data);
    expect(olderResponse.data).not.toBe(newerResponse.data);
  });

  it('both time out when the newer one does', async () => {
    await sandbox.addFault({ path: '/api/time', delay: 1000, times: 2 });
    jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask', 'performance', 'Date'] });
    const handleError = jest.fn();
    _get('/time').catch(handleError);
    await jest.advanceTimersByTimeAsync(6000);
    _get('/time').catch(handleError);

    await jest.advanceTimersByTimeAsync(9999);
    expect(handleError).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    jest.useRealTimers();
    expect(handleError).toHaveBeenCalledTimes(2);
  });

  it('need the same credential', async () => {
    await sandbox.addFault({ path: '/api/time', delay: 100, body: { for: 'a' }, status: 200 });
    await sandbox.addFault({ path: '/api/time', delay: 100, body: { for: 'b' }, status: 200 });
    const firstRequest = _get('/time', { accesstoken: 'a' });
    await waitForFirstCall();

    const responses = await Promise.all([firstRequest, _get('/time', { accesstoken: 'b' })]);
    expect(responses.map(({ data }) => data)).toEqual([{ for: 'a' }, { for: 'b' }]);
  });

  it('with a request key cancel the older one silently', async () => {
    await sandbox.addFault({ path: '/api/time', delay: 500 });
    const olderRequest = _get('/time', null, {}, true, true, 'list').catch((failure) => failure);
    const newerRequest = _get('/version', null, {}, true, true, 'list');

    expect(await olderRequest).toMatchObject({ _isCancel: true });
    expect(await newerRequest).toMatchObject({ status: 200 });
  });

  it('don’t affect each other if they are writes', async () => {
    await sandbox.addFault({ path: '/api/time', status: 200, body: 1, delay: 50 });
    await sandbox.addFault({ path: '/api/time', status: 200, body: 2 });
    const responses = await Promise.all([_post('/time'), _post('/time')]);

    expect(responses.map(({ data }) => data).sort()).toEqual([1, 2]);
  });
});

describe('a failed request', () => {
  it.each([
    ['response of a rejection', { status: 403, body: { result: -9 } } as const, { status: 403, data: { result: -9 } }],
    ['message of a lost connection', { status: 'drop' } as const, { message: 'Network Error' }],
  ])('rejects with the %s', async (_, fault, expectedFailure) => {
    await sandbox.addFault({ path: '/api/time', ...fault });
    await expect(_get('/time')).rejects.toMatchObject({ ...expectedFailure, _isCancel: false, _TARGURL: '/time' });
  });

  it.each([
    ['GET', 10, () => _get('/time', null, { timeoutSeconds: 20 })],
    ['HEAD', 5, () => _head('/time', { timeoutSeconds: 5 })],
    ['DELETE', 10, () => _delete('/time', null, {}, {}, true, false)],
    ['POST', 10, () => _post('/time')],
    ['PUT', 60, () => _put('/time', null, {}, { timeoutSeconds: 60 })],
  ])('rejects when a %s request times out after %i seconds', async (_, seconds, sendRequest) => {
    await sandbox.addFault({ path: '/api/time', delay: 1000 });
    jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask', 'performance', 'Date'] });
    const handleFailure = jest.fn();
    sendRequest().catch(cancelWrapper({ action: handleFailure }));

    await jest.advanceTimersByTimeAsync(seconds * 1000 - 1);
    expect(handleFailure).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    jest.useRealTimers();
    expect(handleFailure.mock.calls).toMatchObject([[{ message: 'APP_ERROR_TIMEOUT_ABORTED', _isCancel: false }]]);
  });

  it('rejects silently when all requests are aborted, even if a duplicate has replaced it', async () => {
    await sandbox.addFault({ path: '/api/', delay: 500, times: 3 });
    const requests = [_get('/time'), _get('/time'), _post('/version')];
    abortAllRequests();

    const outcomes = await Promise.allSettled(requests);
    const abortedOutcome = { reason: { _isCancel: true, _message: 'FORCE_ABORT' } };
    expect(outcomes).toMatchObject([abortedOutcome, abortedOutcome, abortedOutcome]);
  });

  it('doesn’t cancel a request in flight if it was rejected because requests are not allowed', async () => {
    await sandbox.addFault({ path: '/api/time', delay: 100 });
    const requestInFlight = _get('/time', null, {}, true, true, 'key');
    REQUEST_ALLOW_CONFIG.allowed = false;

    await expect(_get('/time', null, {}, true, true, 'key')).rejects.toMatchObject({
      message: 'REQUEST_ALLOW_CONFIG DISABLED',
    });
    expect(await requestInFlight).toMatchObject({ status: 200 });
    expect(await sandbox.getRequests('/')).toHaveLength(1);
  });
});

it.each([
  ['an object', { name: 'Ana' }, {}, 'application/json'],
  ['no body', undefined, {}, 'application/json'],
  [
    'a form',
    createPictureForm(),
    { 'Content-Type': 'multipart/form-data' },
    expect.stringMatching(/^multipart.*boundary=/),
  ],
])('sends the right content type for %s', async (_, body, options, expectedType) => {
  await sandbox.addFault({ path: '/api/time', status: 200, body: {} });
  await _post('/time', null, body, options);
  expect(await sandbox.getRequests('/')).toMatchObject([{ contentType: expectedType }]);
});

function createPictureForm() {
  const form = new FormData();
  form.append('file', new Blob(['picture']), 'id.png');
  return form;
}
