import { controlClock } from '@test/clock';
import { control } from '@test/control';
import { openData } from '@test/openData';
import { act, waitFor } from '@testing-library/react';

import { toPhil } from '@/core/dates/philippineTime';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { bookAppointmentByAccount } from '../booking';
import { getTokenAppointments } from '../lists';
import { storeNow, storeSoon } from '../storeLists';
import { AppointmentData } from './AppointmentData';

const { Account, System } = ActionCreators;

/** Signs in while the providers are at work. */
async function open(details?: object) {
  const account = await control.newAccount(details);
  const result = openData(() => AppointmentData.useValue(), TokenData, AppointmentData);
  act(() => store.dispatch(Account.updateAccessToken(account.accesstoken)));
  const isDone = () => waitFor(() => expect(result.current.refreshing).toBe(false));
  return { ...account, result, isDone };
}

const callsTo = async (path: string) => (await control.calls(path)).length;
const lists = '/api/appointments';
/** Three lists of each of the three records, and the account's requests as a new patient. */
const allLists = 10;

beforeEach(async () => {
  act(() => store.dispatch(System.SystemReset()));
  await control.delete('/calls');
  await control.delete('/faults');
});

it('brings the appointments of every record by itself once somebody signs in', async () => {
  const { records, result, isDone } = await open();
  expect(result.current).toMatchObject({ ready: false, refreshing: true });
  await isDone();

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
  expect(await callsTo(lists)).toBe(allLists);
});

it('misses nothing where the back end leaves out that there are no invitations', async () => {
  await control.fault({ path: '/api/invites', status: 200, body: { result: 1 }, times: 9 });
  const { result, isDone } = await open();
  await isDone();
  expect(result.current).toMatchObject({ ready: true, failure: undefined, data: { action_required: [] } });
});

it('brings those of a record that is claimed later', async () => {
  const { records, result, isDone } = await open();
  await isDone();
  const [{ token = '', accesstoken = '' } = {}] = records.invited;
  const visit = { status: 'Pending', requestid: 'r1' };
  await control.fault({ path: `${lists}/requests`, status: 200, body: [visit], times: 4 });
  act(() => store.dispatch(Account.tokenClaimed(token, { accesstoken })));
  await isDone();
  expect(result.current.data.pending).toContainEqual(expect.objectContaining({ token, ...visit }));
});

it('finds the appointment that a new patient’s request has become, also after a lost answer', async () => {
  controlClock();
  const { records, result, isDone } = await open();
  await isDone();
  const [invite] = result.current.data.action_required;
  const { invitetoken: bookinginvite, clinicid = '', usertag, appointmentdate: day } = invite ?? {};
  const appointmentdate = toPhil(day, 'MM/DD/YYYY');
  const visit = { clinicid, usertag, bookinginvite, appointmentdate, virtualconsult: false, paymentmode: 'direct' };
  const { requestid } = await act(() => bookAppointmentByAccount({ ...records.own.patient, ...visit }));
  await waitFor(() => expect(result.current.data.action_required).toMatchObject([{ requesttoken: requestid }]));

  await control.post(`/appointments/${requestid}/accept`);
  await control.fault({ path: '/api/patient/account', status: 'drop' });
  act(() => result.current.func__Refresh(true));
  await waitFor(() => expect(result.current.data.future).toContainEqual(expect.objectContaining({ requestid })));
  expect(result.current.data.action_required).toEqual([]);
});

it('takes tomorrow’s appointments for today’s after midnight, also without a connection', async () => {
  const { result, isDone } = await open();
  await isDone();
  const [{ pqeid, date = '' } = {}] = result.current.data.future;
  await control.fault({ path: '/api/', status: 'drop', times: 99 });
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.parse(date));
  act(() => result.current.func__Refresh(true));
  await isDone();
  expect(result.current.data.now).toContainEqual(expect.objectContaining({ pqeid }));
  clock.mockRestore();
});

it('keeps open requests while only the day’s queue is watched', async () => {
  const { records, result, isDone } = await open();
  await isDone();
  await control.delete('/calls');
  await act(() => getTokenAppointments(records.daughters, ['future']));
  expect(await callsTo(lists)).toBe(1);
  expect(result.current.data.pending).toHaveLength(1);
});

it('asks again only by force for what has just come in', async () => {
  const { result, isDone } = await open();
  await isDone();
  await control.delete('/calls');
  act(() => result.current.func__Refresh());
  await isDone();
  expect(await callsTo(lists)).toBe(0);
  act(() => {
    result.current.func__Refresh();
    result.current.func__Refresh(true);
  });
  await isDone();
  expect(await callsTo(lists)).toBe(allLists);
});

it('says that the connection is lost without trying every list, and catches up', async () => {
  await control.fault({ path: `${lists}/`, status: 'drop', times: 99 });
  await control.fault({ path: lists, status: 'drop', times: 99 });
  const { result, isDone } = await open({ more: 20 });
  await isDone();
  expect(result.current.ready).toBe(false);
  expect(result.current.failure).toEqual(expect.not.objectContaining({ status: expect.anything() }));
  // Of the 70 lists.
  expect(await callsTo(lists)).toBeLessThan(20);

  await control.delete('/faults');
  act(() => result.current.func__ManualRefresh());
  await isDone();
  expect(result.current).toMatchObject({ ready: true, failure: undefined, data: { pending: [{}] } });
});

it('gives what is refused a second chance', async () => {
  await control.fault({ path: `${lists}/requests`, status: 500, times: 3 });
  const { result, isDone } = await open();
  await isDone();
  expect(result.current).toMatchObject({ failure: undefined, data: { pending: [{}] } });
});

it('then quietly asks on for that alone, and says meanwhile that it is missing', async () => {
  const clock = controlClock();
  await control.fault({ path: `${lists}/requests`, status: 500, times: 6 });
  const { result, isDone } = await open();
  await isDone();
  expect(result.current).toMatchObject({ failure: { status: 500 }, data: { pending: [] } });
  await control.delete('/calls');
  await clock.pass(2000);
  expect(result.current.refreshing).toBe(false);
  await waitFor(() => expect(result.current).toMatchObject({ failure: undefined, data: { pending: [{}] } }));
  expect(await callsTo(lists)).toBe(3);
});

it('stops when it is told to, and takes up the rest later', async () => {
  const { result, isDone } = await open();
  await control.fault({ path: `${lists}/`, delay: 300, times: 99 });
  await waitFor(async () => expect(await callsTo(lists)).toBeGreaterThan(0));
  act(() => result.current.func__Abort());
  expect(result.current).toMatchObject({ refreshing: false, aborted: true, ready: false });
  act(() => result.current.func__Refresh());
  await isDone();
  expect(result.current).toMatchObject({ ready: true, data: { pending: [{}], declined: [{}] } });
});

it('gives the coming appointments of a single record to who needs them at once', async () => {
  const { records, result, isDone } = await open();
  await isDone();
  const fetch = result.current.func__FetchFromToken;
  const combined = [{ token: records.own.token, _computedEventType: 'now' }];
  expect(await act(() => fetch(records.own.token))).toMatchObject({ combined });
  await expect(fetch('unknown')).rejects.toThrow('token not found');
});

it('stores nothing that came in for a former account', async () => {
  const { records, isDone } = await open();
  await isDone();
  storeSoon(records.own.token, { pending: [] });
  act(() => store.dispatch(Account.logout()));
  storeNow();
  expect(store.getState().EventsList.pending).toEqual({});
});
