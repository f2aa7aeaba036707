import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import type { CallRecord } from '@/core/navigation/callRecord';
import { ActionCreators } from '@/core/store/ActionCreators';
import { restore } from '@/core/store/restore';
import { store } from '@/core/store/store';

import { fetchActiveSessions, openCallFromLink } from './CallService';
import { letRing, rejectCall, storedCall } from './ringing';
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
  await letRing({ token, channelid: 'one', ...call });
  expect(storedCall(token)?._STATUS === 'ringing').toBe(rings);
});

it('lets the doctor’s call back ring by any clock, and nobody’s for a stranger’s record', async () => {
  const { own, linked } = (await signIn()).records;
  const call = { channelid: 'one', call_start: ago(1200) };
  store.dispatch(Call.incomingCall({ ...call, token: own.token, _STATUS: 'ended' }));
  for (const { token } of [own, linked]) await letRing({ ...call, token }, true);
  expect([storedCall(own.token)?._STATUS, storedCall(linked.token)]).toEqual(['ringing', undefined]);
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

it('lets a call ring at the first answer, though another look was begun meanwhile', async () => {
  const { token } = (await signIn()).records.own;
  await control.post(`/sessions/${token}`);
  await control.delete('/calls');
  await control.fault({ path: '/api/sessions/accountactive', delay: 200 });
  await control.fault({ path: '/api/sessions/accountactive', delay: 11_000 });
  const first = fetchActiveSessions();
  await waitFor(async () => expect(await control.calls('/api/sessions/accountactive')).toHaveLength(1));
  void fetchActiveSessions().catch(() => {});
  await first;
  expect(storedCall(token)?._STATUS).toBe('ringing');
});

it('follows a press to a call that is still on: it rings, or the way in is shown if it was declined', async () => {
  const { own, daughters } = (await signIn()).records;
  await control.post(`/sessions/${own.token}`);
  expect([await openCallFromLink(daughters), storedCall(daughters.token)]).toEqual([undefined, undefined]);
  expect([await openCallFromLink(own), storedCall(own.token)?._STATUS]).toEqual([undefined, 'ringing']);
  rejectCall(storedCall(own.token) ?? {});
  expect(await openCallFromLink(own)).toMatchObject({ params: { screen: 'Tabbed/Home' } });
});
