import { installFakeClock } from '@test/clock';
import { renderDataHook } from '@test/renderDataHook';
import { sandbox } from '@test/sandbox';
import { setPageVisibility } from '@test/setPageVisibility';
import { act, waitFor } from '@testing-library/react';

import { refreshFCMToken } from '@/core/deviceToken';
import { ActionCreators } from '@/core/store/ActionCreators';
import { restore } from '@/core/store/restore';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { AccountRegisterFCM } from '@/modules/accounts/service';

import { TokenData } from './TokenData';
import { InitialData } from './useRecordLists';

const { Account, System } = ActionCreators;
const accountPath = '/api/patient/account';
const detailsPath = '/api/details';

const renderTokenData = () => renderDataHook(() => TokenData.useValue(), TokenData);
const waitForRefresh = (result: ReturnType<typeof renderTokenData>) =>
  waitFor(() => expect(result.current.refreshing).toBe(false));

const getState = () => store.getState().DoctorPatientsList;
const getStoredTokens = () => Object.keys(getState().data).sort();
const countRequests = async (path: string) => (await sandbox.getRequests(path)).length;

beforeEach(async () => {
  act(() => store.dispatch(System.SystemReset()));
  await sandbox.delete('/calls');
});

/** Signs in without fetching the account's details. */
async function setAccessToken() {
  const account = await sandbox.createAccount();
  store.dispatch(Account.updateAccessToken(account.accesstoken));
  return account;
}

it('fetches the details of all records after the sign-in', async () => {
  const { accesstoken, records } = await sandbox.createAccount();
  const { own, daughters, merged } = records;
  const result = renderTokenData();
  expect(result.current).toMatchObject({ refreshing: false, data: { doctorsList: [], targetIDs: {} } });
  act(() => store.dispatch(Account.updateAccessToken(accesstoken)));
  expect(result.current.refreshing).toBe(true);
  await waitForRefresh(result);

  expect(getStoredTokens()).toEqual([own.token, daughters.token].sort());
  expect(Object.keys(getState().merged)).toEqual([merged.token]);
  const { doctorsList, targetIDs } = result.current.data;
  expect(doctorsList).toEqual(Object.keys(getState().doctors).sort());
  expect(targetIDs['Tabbed/Files']).toContain(`fileChannel__${own.token}`);
  expect(targetIDs['Tabbed/Messages']).toContain('combinedChannel__SERVER_CHAT');
  expect([await countRequests(accountPath), await countRequests(detailsPath)]).toEqual([1, 3]);

  act(() => store.dispatch(Account.logout()));
  expect(result.current.data).toEqual(InitialData);
});

it('fetches only the missing details after the patient has claimed another record', async () => {
  const { invited } = (await setAccessToken()).records;
  const result = renderTokenData();
  await waitForRefresh(result);
  await sandbox.delete('/calls');
  const [{ token = '', accesstoken = '' } = {}] = invited;
  act(() => store.dispatch(Account.tokenClaimed(token, { accesstoken })));
  await waitForRefresh(result);
  expect(getState().data).toHaveProperty(token);
  // The second request is for the merged record, which is checked each time.
  expect(await countRequests(detailsPath)).toBe(2);
});

it('shares the request in flight with all callers', async () => {
  const { own } = (await setAccessToken()).records;
  const result = renderTokenData();
  const handleSuccess = jest.fn();
  act(() => {
    result.current.refreshFunc({ success: handleSuccess });
    result.current.refreshFunc({ success: handleSuccess });
  });
  await waitForRefresh(result);
  const expectedRecords = expect.arrayContaining([expect.objectContaining({ token: own.token })]);
  expect(handleSuccess.mock.calls).toEqual([[expectedRecords], [expectedRecords]]);
  expect(await countRequests(accountPath)).toBe(1);
});

it.each([
  ['an outage', { status: 500 }],
  ['a response without records', { status: 200, body: { result: -1 } }],
])('uses the stored records after %s', async (_, fault) => {
  const { token, accesstoken } = (await setAccessToken()).records.own;
  store.dispatch(Account.updateAccountDetails({ tokens: [{ token, verified: true, accesstoken }] }));
  await sandbox.addFault({ path: accountPath, ...fault });
  const result = renderTokenData();
  const handleFailure = jest.fn();
  act(() => result.current.refreshFunc({ catch: handleFailure }));
  await waitForRefresh(result);
  expect(handleFailure).toHaveBeenCalledTimes(1);
  expect(getState().data).toHaveProperty(token);
});

it('retries failed requests without a spinner, also those from other parts of the app', async () => {
  const clock = installFakeClock();
  const { own, daughters } = (await setAccessToken()).records;
  await sandbox.addFault({ path: detailsPath, status: 500, times: 3 });
  const result = renderTokenData();
  await waitForRefresh(result);
  expect(getState().data).toEqual({});
  expect(result.current.isIncomplete).toBe(true);
  await clock.advance(2000);
  expect(result.current.refreshing).toBe(false);
  await waitFor(() => expect(getStoredTokens()).toEqual([own.token, daughters.token].sort()));
  expect(result.current.isIncomplete).toBe(false);

  await sandbox.addFault({ path: accountPath, status: 500 });
  await act(() => FetchAccountDetails().catch(() => {}));
  expect(result.current.isIncomplete).toBe(true);
  await clock.advance(2000);
  expect(result.current.refreshing).toBe(false);
  await waitFor(() => expect(result.current.isIncomplete).toBe(false));
});

it('fetches old details again when the app returns to the foreground, and retries after an outage', async () => {
  const { own } = (await setAccessToken()).records;
  const result = renderTokenData();
  await waitForRefresh(result);
  await sandbox.post(`/records/${own.token}`, { patient: { ...own.patient, birthdate: '1990-02-03' } });
  const halfAnHourLater = Date.now() + 1_800_000;
  jest.spyOn(Date, 'now').mockReturnValue(halfAnHourLater);
  await sandbox.addFault({ path: detailsPath, status: 500, times: 4 });
  await setPageVisibility('hidden');
  await setPageVisibility('visible');
  const getPatient = () => getState().patients[getState().data[own.token]?.patient ?? ''];
  await waitFor(() => expect(getPatient()?.birthdate).toMatch('1990-02-03'), { timeout: 4000 });
});

const delayPushToken = () => sandbox.addFault({ host: 'insight', path: '/phone/', method: 'POST', delay: 4000 });
const denyNotifications = () => sandbox.post('/push/permission', { status: 0 });
async function allowNotifications() {
  await sandbox.post('/push/permission', { status: 1 });
  await AccountRegisterFCM();
}

it.each([
  ['arrives late', delayPushToken, async () => {}],
  ['is missing until the patient allows notifications', denyNotifications, allowNotifications],
])('sends the push token to the clinics if it %s', async (_, preventPushToken, enablePushToken) => {
  await refreshFCMToken();
  await preventPushToken();
  const { own } = (await setAccessToken()).records;
  const result = renderTokenData();
  const getSentPushToken = () => getState().data[own.token]?.apn;
  await waitFor(() => expect(getSentPushToken()).toBe('randomid'), { timeout: 3500 });
  await waitForRefresh(result);
  await enablePushToken();
  await waitFor(() => expect(getSentPushToken()).toMatch(/^push-token/), { timeout: 5000 });
});

it('removes the copy of a record that an older version of the app has saved', async () => {
  const { own } = (await setAccessToken()).records;
  const copiedRecord = { doctor: 'old', patient: 'p' };
  const copies = {
    tokenDataSave: { [own.token]: copiedRecord, other: copiedRecord },
    doctorsSave: { old: {} },
    patientsSave: { p: {} },
  };
  store.dispatch(restore({ System: copies }));
  const result = renderTokenData();
  await waitForRefresh(result);
  expect(Object.keys(store.getState().System.tokenDataSave)).toEqual(['other']);
});
