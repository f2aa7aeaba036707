import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { renderDataHook } from '@test/renderDataHook';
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
const account = '/api/patient/account';

const open = () => renderDataHook(() => TokenData.useValue(), TokenData);
const isDone = (result: ReturnType<typeof open>) => waitFor(() => expect(result.current.refreshing).toBe(false));

const known = () => store.getState().DoctorPatientsList;
const callsTo = async (path: string) => (await control.calls(path)).length;

beforeEach(async () => {
  act(() => store.dispatch(System.SystemReset()));
  await control.delete('/calls');
});

async function signInOnly() {
  const sample = await control.newAccount();
  store.dispatch(Account.updateAccessToken(sample.accesstoken));
  return sample;
}

it('brings the data of every record by itself once somebody signs in', async () => {
  const { accesstoken, records } = await control.newAccount();
  const { own, daughters, merged } = records;
  const result = open();
  expect(result.current).toMatchObject({ refreshing: false, data: { doctorsList: [], targetIDs: {} } });
  act(() => store.dispatch(Account.updateAccessToken(accesstoken)));
  expect(result.current.refreshing).toBe(true);
  await isDone(result);

  expect(Object.keys(known().data).sort()).toEqual([own.token, daughters.token].sort());
  expect(Object.keys(known().merged)).toEqual([merged.token]);
  const { doctorsList, targetIDs } = result.current.data;
  expect(doctorsList).toEqual(Object.keys(known().doctors).sort());
  expect(targetIDs['Tabbed/Files']).toContain(`fileChannel__${own.token}`);
  expect(targetIDs['Tabbed/Messages']).toContain('combinedChannel__SERVER_CHAT');
  expect([await callsTo(account), await callsTo('/api/details')]).toEqual([1, 3]);

  act(() => store.dispatch(Account.logout()));
  expect(result.current.data).toEqual(InitialData);
});

it('fetches the details of a record that is claimed later, and only those', async () => {
  const { invited } = (await signInOnly()).records;
  const result = open();
  await isDone(result);
  await control.delete('/calls');
  const [{ token = '', accesstoken = '' } = {}] = invited;
  act(() => store.dispatch(Account.tokenClaimed(token, { accesstoken })));
  await isDone(result);
  expect(known().data).toHaveProperty(token);
  // The merged one has no details, so that it is asked for each time.
  expect(await callsTo('/api/details')).toBe(2);
});

it('gives whoever asks during a fetch the outcome of that one', async () => {
  const { own } = (await signInOnly()).records;
  const result = open();
  const success = jest.fn();
  act(() => {
    result.current.refreshFunc({ success });
    result.current.refreshFunc({ success });
  });
  await isDone(result);
  const records = expect.arrayContaining([expect.objectContaining({ token: own.token })]);
  expect(success.mock.calls).toEqual([[records], [records]]);
  expect(await callsTo(account)).toBe(1);
});

it.each([
  ['can’t be fetched', { status: 500 }],
  ['comes without a list of them', { status: 200, body: { result: -1 } }],
])('goes on with the records it knows when the account %s', async (_, answer) => {
  const { token, accesstoken } = (await signInOnly()).records.own;
  store.dispatch(Account.updateAccountDetails({ tokens: [{ token, verified: true, accesstoken }] }));
  await control.fault({ path: account, ...answer });
  const result = open();
  const failure = jest.fn();
  act(() => result.current.refreshFunc({ catch: failure }));
  await isDone(result);
  expect(failure).toHaveBeenCalledTimes(1);
  expect(known().data).toHaveProperty(token);
});

it('quietly asks again for what did not come, whoever had asked for it', async () => {
  const clock = installFakeClock();
  const { own, daughters } = (await signInOnly()).records;
  await control.fault({ path: '/api/details', status: 500, times: 3 });
  const result = open();
  await isDone(result);
  expect(known().data).toEqual({});
  expect(result.current.isIncomplete).toBe(true);
  await clock.advance(2000);
  expect(result.current.refreshing).toBe(false);
  await waitFor(() => expect(Object.keys(known().data).sort()).toEqual([own.token, daughters.token].sort()));
  expect(result.current.isIncomplete).toBe(false);

  await control.fault({ path: account, status: 500 });
  await act(() => FetchAccountDetails().catch(() => {}));
  expect(result.current.isIncomplete).toBe(true);
  await clock.advance(2000);
  expect(result.current.refreshing).toBe(false);
  await waitFor(() => expect(result.current.isIncomplete).toBe(false));
});

it('fetches a corrected birthday once somebody comes back after half an hour, also at the second try', async () => {
  const { own } = (await signInOnly()).records;
  const result = open();
  await isDone(result);
  await control.post(`/records/${own.token}`, { patient: { ...own.patient, birthdate: '1990-02-03' } });
  const later = Date.now() + 1_800_000;
  jest.spyOn(Date, 'now').mockReturnValue(later);
  await control.fault({ path: '/api/details', status: 500, times: 4 });
  await setPageVisibility('hidden');
  await setPageVisibility('visible');
  const patientOf = (token: string) => known().patients[known().data[token]?.patient ?? ''];
  await waitFor(() => expect(patientOf(own.token)?.birthdate).toMatch('1990-02-03'), { timeout: 4000 });
});

it.each([
  ['slow', () => control.fault({ host: 'insight', path: '/phone/', method: 'POST', delay: 4000 }), async () => {}],
  [
    'not allowed messages',
    () => control.post('/push/permission', { status: 0 }),
    async () => {
      await control.post('/push/permission', { status: 1 });
      await AccountRegisterFCM();
    },
  ],
])('tells the clinics the address of a phone that is %s at first', async (_, prepare, allow) => {
  await refreshFCMToken();
  await prepare();
  const { own } = (await signInOnly()).records;
  const result = open();
  const told = () => known().data[own.token]?.apn;
  await waitFor(() => expect(told()).toBe('randomid'), { timeout: 3500 });
  await isDone(result);
  await allow();
  await waitFor(() => expect(told()).toMatch(/^push-token/), { timeout: 5000 });
});

it('drops the copy that an older version of the app left of a record', async () => {
  const { own } = (await signInOnly()).records;
  const saved = { doctor: 'old', patient: 'p' };
  const copies = {
    tokenDataSave: { [own.token]: saved, other: saved },
    doctorsSave: { old: {} },
    patientsSave: { p: {} },
  };
  store.dispatch(restore({ System: copies }));
  const result = open();
  await isDone(result);
  expect(Object.keys(store.getState().System.tokenDataSave)).toEqual(['other']);
});
