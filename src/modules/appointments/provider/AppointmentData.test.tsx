import { installFakeClock } from '@test/clock';
import { renderDataHook } from '@test/renderDataHook';
import { sandbox } from '@test/sandbox';
import { act, waitFor } from '@testing-library/react';

import { toPhil } from '@/core/dates/philippineTime';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { bookAppointmentByAccount } from '../booking';
import { getTokenAppointments } from '../lists';
import { flushStoreUpdates, queueStoreUpdate } from '../storeUpdates';
import { AppointmentData } from './AppointmentData';

const { Account, System } = ActionCreators;

/** Mounts the providers, and then signs in. */
async function openAndSignIn(accountOptions?: object) {
  const account = await sandbox.createAccount(accountOptions);
  const result = renderDataHook(() => AppointmentData.useValue(), TokenData, AppointmentData);
  act(() => store.dispatch(Account.updateAccessToken(account.accesstoken)));
  const waitForRefresh = () => waitFor(() => expect(result.current.refreshing).toBe(false));
  return { ...account, result, waitForRefresh };
}

const countRequests = async (path: string) => (await sandbox.getRequests(path)).length;
const listsPath = '/api/appointments';
/** The account has three patient records with three lists each, and the list of its requests as a new patient. */
const totalLists = 10;

beforeEach(async () => {
  act(() => store.dispatch(System.SystemReset()));
  await sandbox.delete('/calls');
  await sandbox.delete('/faults');
});

it('fetches the appointments of all patient records after the sign-in', async () => {
  const { records, result, waitForRefresh } = await openAndSignIn();
  expect(result.current).toMatchObject({ ready: false, refreshing: true });
  await waitForRefresh();

  const { data, ready, failure, successTimestamps } = result.current;
  expect([ready, failure]).toEqual([true, undefined]);
  expect(successTimestamps).toHaveProperty([`Appointments-${records.own.token}_denied`], expect.any(String));
  expect(data).toMatchObject({
    now: [{ token: records.own.token, status: 'Queued' }],
    action_required: [{ status: '__invitetoken' }],
    future: [{ token: records.daughters.token, status: 'Queued' }],
    pending: [{ token: records.daughters.token, status: 'Pending' }],
    declined: [{ token: records.own.token, status: 'Denied' }],
    ignored: [],
  });
  expect(await countRequests(listsPath)).toBe(totalLists);
});

it('treats missing invitations in a response as an empty list', async () => {
  await sandbox.addFault({ path: '/api/invites', status: 200, body: { result: 1 }, times: 9 });
  const { result, waitForRefresh } = await openAndSignIn();
  await waitForRefresh();
  expect(result.current).toMatchObject({ ready: true, failure: undefined, data: { action_required: [] } });
});

it('fetches the appointments of a patient record that is added later', async () => {
  const { records, result, waitForRefresh } = await openAndSignIn();
  await waitForRefresh();
  const [{ token = '', accesstoken = '' } = {}] = records.invited;
  const bookingRequest = { status: 'Pending', requestid: 'r1' };
  await sandbox.addFault({ path: `${listsPath}/requests`, status: 200, body: [bookingRequest], times: 4 });
  act(() => store.dispatch(Account.tokenClaimed(token, { accesstoken })));
  await waitForRefresh();
  expect(result.current.data.pending).toContainEqual(expect.objectContaining({ token, ...bookingRequest }));
});

it('finds the accepted appointment of a new patient, even after a failed request', async () => {
  installFakeClock();
  const { records, result, waitForRefresh } = await openAndSignIn();
  await waitForRefresh();
  const [invite] = result.current.data.action_required;
  const { invitetoken: bookinginvite, clinicid = '', usertag, appointmentdate: day } = invite ?? {};
  const appointmentdate = toPhil(day, 'MM/DD/YYYY');
  const bookingBody = {
    ...records.own.patient,
    clinicid,
    usertag,
    bookinginvite,
    appointmentdate,
    virtualconsult: false,
    paymentmode: 'direct',
  };
  const { requestid } = await act(() => bookAppointmentByAccount(bookingBody));
  await waitFor(() => expect(result.current.data.action_required).toMatchObject([{ requesttoken: requestid }]));

  await sandbox.post(`/appointments/${requestid}/accept`);
  await sandbox.addFault({ path: '/api/patient/account', status: 'drop' });
  act(() => result.current.func__Refresh(true));
  await waitFor(() => expect(result.current.data.future).toContainEqual(expect.objectContaining({ requestid })));
  expect(result.current.data.action_required).toEqual([]);
});

it('shows tomorrow’s appointments as today’s after midnight, even offline', async () => {
  const { result, waitForRefresh } = await openAndSignIn();
  await waitForRefresh();
  const [{ pqeid, date = '' } = {}] = result.current.data.future;
  await sandbox.addFault({ path: '/api/', status: 'drop', times: 99 });
  const dateMock = jest.spyOn(Date, 'now').mockReturnValue(Date.parse(date));
  act(() => result.current.func__Refresh(true));
  await waitForRefresh();
  expect(result.current.data.now).toContainEqual(expect.objectContaining({ pqeid }));
  dateMock.mockRestore();
});

it('keeps pending requests if only the upcoming appointments are fetched', async () => {
  const { records, result, waitForRefresh } = await openAndSignIn();
  await waitForRefresh();
  await sandbox.delete('/calls');
  await act(() => getTokenAppointments(records.daughters, ['future']));
  expect(await countRequests(listsPath)).toBe(1);
  expect(result.current.data.pending).toHaveLength(1);
});

it('only fetches recent data again if forced', async () => {
  const { result, waitForRefresh } = await openAndSignIn();
  await waitForRefresh();
  await sandbox.delete('/calls');
  act(() => result.current.func__Refresh());
  await waitForRefresh();
  expect(await countRequests(listsPath)).toBe(0);
  act(() => {
    result.current.func__Refresh();
    result.current.func__Refresh(true);
  });
  await waitForRefresh();
  expect(await countRequests(listsPath)).toBe(totalLists);
});

it('reports an error when offline without trying every list, and recovers', async () => {
  await sandbox.addFault({ path: `${listsPath}/`, status: 'drop', times: 99 });
  await sandbox.addFault({ path: listsPath, status: 'drop', times: 99 });
  const { result, waitForRefresh } = await openAndSignIn({ more: 20 });
  await waitForRefresh();
  expect(result.current.ready).toBe(false);
  expect(result.current.failure).toEqual(expect.not.objectContaining({ status: expect.anything() }));
  // With 20 more patient records, there are 70 lists.
  expect(await countRequests(listsPath)).toBeLessThan(20);

  await sandbox.delete('/faults');
  act(() => result.current.func__ManualRefresh());
  await waitForRefresh();
  expect(result.current).toMatchObject({ ready: true, failure: undefined, data: { pending: [{}] } });
});

it('retries failed requests', async () => {
  await sandbox.addFault({ path: `${listsPath}/requests`, status: 500, times: 3 });
  const { result, waitForRefresh } = await openAndSignIn();
  await waitForRefresh();
  expect(result.current).toMatchObject({ failure: undefined, data: { pending: [{}] } });
});

it('continues to retry failed requests in the background, and reports the error meanwhile', async () => {
  const clock = installFakeClock();
  await sandbox.addFault({ path: `${listsPath}/requests`, status: 500, times: 6 });
  const { result, waitForRefresh } = await openAndSignIn();
  await waitForRefresh();
  expect(result.current).toMatchObject({ failure: { status: 500 }, data: { pending: [] } });
  await sandbox.delete('/calls');
  await clock.advance(2000);
  expect(result.current.refreshing).toBe(false);
  await waitFor(() => expect(result.current).toMatchObject({ failure: undefined, data: { pending: [{}] } }));
  expect(await countRequests(listsPath)).toBe(3);
});

it('can be aborted, and fetches the missing data later', async () => {
  const { result, waitForRefresh } = await openAndSignIn();
  await sandbox.addFault({ path: `${listsPath}/`, delay: 300, times: 99 });
  await waitFor(async () => expect(await countRequests(listsPath)).toBeGreaterThan(0));
  act(() => result.current.func__Abort());
  expect(result.current).toMatchObject({ refreshing: false, aborted: true, ready: false });
  act(() => result.current.func__Refresh());
  await waitForRefresh();
  expect(result.current).toMatchObject({ ready: true, data: { pending: [{}], declined: [{}] } });
});

it('fetches and returns the upcoming appointments of one patient record', async () => {
  const { records, result, waitForRefresh } = await openAndSignIn();
  await waitForRefresh();
  const fetchFromToken = result.current.func__FetchFromToken;
  const combined = [{ token: records.own.token, _computedEventType: 'now' }];
  expect(await act(() => fetchFromToken(records.own.token))).toMatchObject({ combined });
  await expect(fetchFromToken('unknown')).rejects.toThrow('token not found');
});

it('does not store queued lists after a sign-out', async () => {
  const { records, waitForRefresh } = await openAndSignIn();
  await waitForRefresh();
  queueStoreUpdate(records.own.token, { pending: [] });
  act(() => store.dispatch(Account.logout()));
  flushStoreUpdates();
  expect(store.getState().EventsList.pending).toEqual({});
});
