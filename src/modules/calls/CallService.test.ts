import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import type { CallRecord } from '@/core/navigation/callRecord';
import { ActionCreators } from '@/core/store/ActionCreators';
import { restore } from '@/core/store/restore';
import { store } from '@/core/store/store';

import { fetchActiveSessions, processCall, rejectCall, storedCall } from './CallService';
import { Call } from './slice';

const start = Date.now();
const ago = (seconds: number) => new Date(start - 1000 * seconds).toISOString();

beforeEach(() => void store.dispatch(ActionCreators.System.SystemReset()));

type Case = [what: string, rings: boolean, call: CallRecord, known?: CallRecord];

it.each<Case>([
  ['a recent call', true, { call_start: ago(200) }],
  ['an old one', false, { call_start: ago(301) }],
  ['one that has ended', false, { call_start: ago(9), end_date: ago(1) }],
  ['one that was answered', false, { call_start: ago(9), call_confirm: ago(9) }],
  ['one begun anew since', true, { call_start: ago(8), call_confirm: ago(9) }],
  ['one that is being joined', false, { call_start: ago(1) }, { call_start: ago(9), _STATUS: 'accepted' }],
  ['one that was declined', false, { call_start: ago(9) }, { call_start: ago(9), _STATUS: 'rejected' }],
  ['the next try after that', true, { call_start: ago(1) }, { call_start: ago(9), _STATUS: 'rejected' }],
  ['another session', true, { call_start: ago(1) }, { channelid: 'older', _STATUS: 'accepted' }],
])('%s rings: %s', async (...[, rings, call, known]) => {
  const { token } = (await signIn()).records.own;
  if (known) store.dispatch(Call.incomingCall({ token, channelid: 'one', ...known }));
  await processCall('SESSIONS', { channelid: 'one', ...call }, token);
  expect(storedCall(token)?._STATUS === 'ringing').toBe(rings);
});

it('believes a link only for the session that the back end names, and nobody for a stranger’s record', async () => {
  const { own, linked } = (await signIn()).records;
  const { channelid } = await control.post<CallRecord>(`/sessions/${own.token}`);
  await processCall('SOCKET', { channelid, call_start: ago(1), start_date: ago(1) }, linked.token);
  await processCall('DYNAMICLINKS', { channelid: 'older' }, own.token);
  expect([storedCall(own.token), storedCall(linked.token)]).toEqual([undefined, undefined]);
  await processCall('DYNAMICLINKS', { channelid }, own.token);
  expect(storedCall(own.token)).toMatchObject({ channelid, _STATUS: 'ringing' });
});

it('lets a call ring that is found running, not again at a start after it was declined, and no longer than it runs', async () => {
  const { token } = (await signIn()).records.own;
  const lookAgain = async () => {
    await fetchActiveSessions();
    return storedCall(token)?._STATUS;
  };
  await control.post(`/sessions/${token}`);
  await fetchActiveSessions();
  await waitFor(() => expect(storedCall(token)?._STATUS).toBe('ringing'));
  rejectCall(storedCall(token) ?? {});
  store.dispatch(restore({ Call: store.getState().Call }));
  expect(await lookAgain()).toBe('rejected');

  await control.post(`/sessions/${token}`);
  await fetchActiveSessions();
  await waitFor(() => expect(storedCall(token)?._STATUS).toBe('ringing'));
  await control.delete(`/sessions/${token}`);
  expect(await lookAgain()).toBeUndefined();
});

it('leads to the way in where a press on a notification can’t make it ring again', async () => {
  const { token } = (await signIn()).records.own;
  const call = await control.post<CallRecord>(`/sessions/${token}`);
  await processCall('PUSHNOTIF', call, token);
  rejectCall(storedCall(token) ?? {});
  await processCall('PUSHNOTIF', call, token);
  expect(store.getState().Navigation.queue.PUSHNOTIF).toMatchObject({ params: { screen: 'Tabbed/Home' } });
});
