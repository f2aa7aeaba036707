import { control } from '@test/control';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { DataProvidersContainer } from '@/modules/queueTokens/providers/DataProvidersContainer';

import { AppointmentData } from './AppointmentData';

const { Account, System } = ActionCreators;

const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>
    <DataProvidersContainer>{children}</DataProvidersContainer>
  </Provider>
);

/** Signs in with the providers at work, and gives their appointments once they have come. */
async function open() {
  const account = await control.newAccount();
  const { result } = renderHook(() => AppointmentData.useValue(), { wrapper });
  act(() => store.dispatch(Account.updateAccessToken(account.accesstoken)));
  return { ...account, result };
}
type Result = Awaited<ReturnType<typeof open>>['result'];
const settled = (result: Result) =>
  waitFor(() => expect(result.current).toMatchObject({ refreshing: false }), { timeout: 5000 });

const lists = '/api/appointments';
const callsTo = async (path: string) => (await control.calls(path)).length;

beforeEach(async () => {
  act(() => store.dispatch(System.SystemReset()));
  await control.delete('/calls');
  await control.delete('/faults');
});

it('brings the appointments of every record by itself once somebody signs in', async () => {
  const { records, result } = await open();
  expect(result.current).toMatchObject({ ready: false, refreshing: true });
  await settled(result);

  const { data, ready, failure } = result.current;
  expect([ready, failure]).toEqual([true, undefined]);
  expect(data).toMatchObject({
    now: [{ token: records.own.token, status: 'Queued' }],
    action_required: [{ status: '__invitetoken' }],
    future: [{ token: records.daughters.token, status: 'Queued' }],
    pending: [{ token: records.daughters.token, status: 'Pending' }],
    declined: [{ token: records.own.token, status: 'Denied' }],
    ignored: [],
  });
  // Three lists of three records, and the account's own requests.
  expect(await callsTo(lists)).toBe(10);
});
