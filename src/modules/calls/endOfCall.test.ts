import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';

import { fetchActiveSessions } from './CallService';
import { letRing, storedCall } from './ringing';
import { getRunningSessions } from './service';
import { Call } from './slice';

beforeEach(() => void store.dispatch(ActionCreators.System.SystemReset()));

it.each([
  [9, undefined],
  [0, 'ringing'],
])('after %d s a call that rings and isn’t on the list is %s', async (age, status) => {
  const { token } = (await signIn()).records.own;
  const rangAt = Date.now() - age * 1000;
  store.dispatch(Call.incomingCall({ token, channelid: 'one', rangAt, _STATUS: 'ringing' }));
  await fetchActiveSessions();
  expect(storedCall(token)?._STATUS).toBe(status);
});

it('lets no call ring on that was answered on another phone while this one was cut off', async () => {
  const { token } = (await signIn()).records.own;
  await control.post(`/sessions/${token}`);
  await fetchActiveSessions();
  expect(storedCall(token)?._STATUS).toBe('ringing');
  await control.post(`/sessions/${token}/elsewhere`);
  await fetchActiveSessions();
  expect(storedCall(token)?._STATUS).toBe('rejected');
});

it('lets the doctor ring again in a session that was answered before', async () => {
  const { token } = (await signIn()).records.own;
  await control.post(`/sessions/${token}`);
  await control.post(`/sessions/${token}/elsewhere`);
  const [session = {}] = await getRunningSessions();
  await letRing(session, true);
  await fetchActiveSessions();
  expect(storedCall(token)?._STATUS).toBe('ringing');
});

it('lets no call ring that ends while its patient record is looked for', async () => {
  const { token } = (await signIn()).records.own;
  store.dispatch(Account.removeToken(token));
  const { channelid } = await control.post<{ channelid: string }>(`/sessions/${token}`);
  await control.fault({ path: '/api/patient/account', delay: 300 });
  const look = fetchActiveSessions();
  await waitFor(() => expect(store.getState().Call.activeSessionsList).toHaveLength(1));
  store.dispatch(Call.resetCall(token, channelid));
  await look;
  expect(storedCall(token)).toBeUndefined();
});
