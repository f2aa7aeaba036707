import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';

import { fetchAndRingCalls } from './CallService';
import { findStoredCall, ringIfAllowed } from './ringing';
import { getActiveSessions } from './service';
import { Call } from './slice';

const getCallStatus = (token: string) => findStoredCall(token)?._STATUS;

beforeEach(() => void store.dispatch(ActionCreators.System.SystemReset()));

it.each([
  { outcome: 'stops ringing', secondsSinceRing: 9, status: undefined },
  { outcome: 'continues to ring', secondsSinceRing: 0, status: 'ringing' },
])(
  '$outcome after $secondsSinceRing seconds if the back end does not list the call',
  async ({ secondsSinceRing, status }) => {
    const { token } = (await signIn()).records.own;
    const rangAt = Date.now() - secondsSinceRing * 1000;
    store.dispatch(Call.incomingCall({ token, channelid: 'one', rangAt, _STATUS: 'ringing' }));
    await fetchAndRingCalls();
    expect(getCallStatus(token)).toBe(status);
  },
);

it('stops ringing if the call was answered on another phone while this phone was offline', async () => {
  const { token } = (await signIn()).records.own;
  await sandbox.post(`/sessions/${token}`);
  await fetchAndRingCalls();
  expect(getCallStatus(token)).toBe('ringing');
  await sandbox.post(`/sessions/${token}/elsewhere`);
  await fetchAndRingCalls();
  expect(getCallStatus(token)).toBe('rejected');
});

it('rings when the doctor calls again in a session that was already answered', async () => {
  const { token } = (await signIn()).records.own;
  await sandbox.post(`/sessions/${token}`);
  await sandbox.post(`/sessions/${token}/elsewhere`);
  const [session = {}] = await getActiveSessions();
  await ringIfAllowed(session, { hasDoctorJustRung: true });
  await fetchAndRingCalls();
  expect(getCallStatus(token)).toBe('ringing');
});

it('does not ring if the call ends while its patient record is being fetched', async () => {
  const { token } = (await signIn()).records.own;
  store.dispatch(Account.removeToken(token));
  const { channelid } = await sandbox.post<{ channelid: string }>(`/sessions/${token}`);
  await sandbox.addFault({ path: '/api/patient/account', delay: 300 });
  const refresh = fetchAndRingCalls();
  await waitFor(() => expect(store.getState().Call.activeSessionsList).toHaveLength(1));
  store.dispatch(Call.resetCall(token, channelid));
  await refresh;
  expect(findStoredCall(token)).toBeUndefined();
});
