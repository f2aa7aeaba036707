import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import type { CallRecord } from '@/core/navigation/callRecord';
import { ActionCreators } from '@/core/store/ActionCreators';
import { restore } from '@/core/store/restore';
import { store } from '@/core/store/store';

import { fetchAndRingCalls, ringCallFromLinkOrFindRoute } from './CallService';
import { findStoredCall, rejectCall, ringIfAllowed } from './ringing';
import { Call } from './slice';

const startTime = Date.now();
const secondsAgo = (seconds: number) => new Date(startTime - 1000 * seconds).toISOString();
const getCallStatus = (token: string) => findStoredCall(token)?._STATUS;
const waitForRinging = (token: string) => waitFor(() => expect(getCallStatus(token)).toBe('ringing'));
const activeSessionsPath = '/api/sessions/accountactive';

beforeEach(() => void store.dispatch(ActionCreators.System.SystemReset()));

type RingCase = { description: string; call: CallRecord; storedCall?: CallRecord };

const ringingCases: RingCase[] = [
  { description: 'a recent call', call: { call_start: secondsAgo(200) } },
  {
    description: 'a call that began again after it was answered',
    call: { call_start: secondsAgo(8), call_confirm: secondsAgo(9) },
  },
  {
    description: 'a new call after the patient has declined one',
    call: { call_start: secondsAgo(1) },
    storedCall: { call_start: secondsAgo(9), _STATUS: 'rejected' },
  },
  {
    description: 'a call of another session',
    call: { call_start: secondsAgo(1) },
    storedCall: { channelid: 'older', _STATUS: 'accepted' },
  },
];
const silentCases: RingCase[] = [
  { description: 'an old call', call: { call_start: secondsAgo(301) } },
  { description: 'a call that has ended', call: { call_start: secondsAgo(9), end_date: secondsAgo(1) } },
  { description: 'a call that was answered', call: { call_start: secondsAgo(9), call_confirm: secondsAgo(9) } },
  {
    description: 'a call that the patient is joining',
    call: { call_start: secondsAgo(1) },
    storedCall: { call_start: secondsAgo(9), _STATUS: 'accepted' },
  },
  {
    description: 'a call that the patient has declined',
    call: { call_start: secondsAgo(9) },
    storedCall: { call_start: secondsAgo(9), _STATUS: 'rejected' },
  },
];

async function checkRinging({ call, storedCall }: RingCase): Promise<boolean> {
  const { token } = (await signIn()).records.own;
  if (storedCall) store.dispatch(Call.incomingCall({ token, channelid: 'one', ...storedCall }));
  await ringIfAllowed({ token, channelid: 'one', ...call });
  return getCallStatus(token) === 'ringing';
}

it.each(ringingCases)('rings for $description', async (ringCase) => {
  expect(await checkRinging(ringCase)).toBe(true);
});

it.each(silentCases)('does not ring for $description', async (ringCase) => {
  expect(await checkRinging(ringCase)).toBe(false);
});

it('rings for a live call even if it seems too old, but not for a patient record that the account does not have', async () => {
  const { own, linked: unknownRecord } = (await signIn()).records;
  const call = { channelid: 'one', call_start: secondsAgo(1200) };
  store.dispatch(Call.incomingCall({ ...call, token: own.token, _STATUS: 'ended' }));
  for (const { token } of [own, unknownRecord]) await ringIfAllowed({ ...call, token }, { hasDoctorJustRung: true });
  expect([getCallStatus(own.token), findStoredCall(unknownRecord.token)]).toEqual(['ringing', undefined]);
});

it('rings for an active call, but not again after a restart if it was declined, and stops when the call ends', async () => {
  const { token } = (await signIn()).records.own;
  await sandbox.post(`/sessions/${token}`);
  await fetchAndRingCalls();
  await waitForRinging(token);
  rejectCall(findStoredCall(token) ?? {});
  store.dispatch(restore({ Call: store.getState().Call }));
  await fetchAndRingCalls();
  expect(getCallStatus(token)).toBe('rejected');

  await sandbox.post(`/sessions/${token}`);
  await fetchAndRingCalls();
  await waitForRinging(token);
  await sandbox.delete(`/sessions/${token}`);
  await fetchAndRingCalls();
  expect(getCallStatus(token)).toBeUndefined();
});

it('rings after the first response, even if a second request is still in flight', async () => {
  const { token } = (await signIn()).records.own;
  await sandbox.post(`/sessions/${token}`);
  await sandbox.delete('/calls');
  await sandbox.addFault({ path: activeSessionsPath, delay: 200 });
  await sandbox.addFault({ path: activeSessionsPath, delay: 11_000 });
  const firstRefresh = fetchAndRingCalls();
  await waitFor(async () => expect(await sandbox.getRequests(activeSessionsPath)).toHaveLength(1));
  void fetchAndRingCalls().catch(() => {});
  await firstRefresh;
  expect(getCallStatus(token)).toBe('ringing');
});

it('rings after a press on a link to an active call, and opens Home if the patient has declined the call', async () => {
  const { own, daughters } = (await signIn()).records;
  await sandbox.post(`/sessions/${own.token}`);
  expect([await ringCallFromLinkOrFindRoute(daughters), findStoredCall(daughters.token)]).toEqual([
    undefined,
    undefined,
  ]);
  expect([await ringCallFromLinkOrFindRoute(own), getCallStatus(own.token)]).toEqual([undefined, 'ringing']);
  rejectCall(findStoredCall(own.token) ?? {});
  expect(await ringCallFromLinkOrFindRoute(own)).toMatchObject({ params: { screen: 'Tabbed/Home' } });
});
