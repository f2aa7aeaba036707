import { installFakeClock } from '@test/clock';
import { renderDataHook } from '@test/renderDataHook';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, waitFor } from '@testing-library/react';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { ServicesData } from './ServicesData';

const { Delivery, System } = ActionCreators;
const ordersPath = '/api/medicine/account/orders';
const getUnreadState = () => store.getState().Unread;
const countRequests = async () => (await sandbox.getRequests(ordersPath)).length;

async function openProvider() {
  act(() => store.dispatch(System.SystemReset()));
  const account = await signIn();
  await sandbox.delete('/calls');
  return { ...account, result: renderDataHook(() => ServicesData.useValue(), ServicesData) };
}
const waitUntilRefreshed = (result: Awaited<ReturnType<typeof openProvider>>['result']) =>
  waitFor(() => expect(result.current.refreshing).toBe(false));

it('separates ongoing and past orders', async () => {
  const { result } = await openProvider();
  // The Services tab makes this call when it is focused for the first time.
  act(() => result.current.func__CreateData(result.current.func__Refresh));
  expect(result.current).toMatchObject({ ready: false, refreshing: true });
  await waitUntilRefreshed(result);

  const { ONGOING, PAST } = result.current.data;
  expect(ONGOING).toMatchObject([4, 8, 8, 4, 4].map((status) => ({ status, isAccountThatOrdered: true })));
  expect(PAST.map(({ status }) => status)).toEqual([6, 6, -6, 6, 6]);
  expect(getUnreadState()).toMatchObject({
    unreadCount: { serviceData__ONGOING: 0, serviceData__PAST: 0 },
    lastReadItem: { serviceData__ONGOING: 5, serviceData__PAST: 5 },
  });
});

it('fetches again within 30 seconds only if forced', async () => {
  const { result } = await openProvider();
  act(() => result.current.func__Refresh());
  await waitUntilRefreshed(result);
  act(() => result.current.func__Refresh(true));
  expect(result.current.refreshing).toBe(false);
  await sandbox.addFault({ path: ordersPath, delay: 1000 });
  act(() => {
    result.current.func__Refresh(true, true);
    result.current.func__Refresh(false, true);
  });
  expect(result.current.refreshing).toBe(true);
  await waitFor(async () => expect(await countRequests()).toBe(2));
  // The request in flight can be older than a change, so this call starts another request.
  act(() => result.current.func__Refresh(true, true));
  await waitUntilRefreshed(result);
  expect(await countRequests()).toBe(3);
});

it('retries in the background after an error, until the screen is hidden', async () => {
  const clock = installFakeClock();
  await sandbox.addFault({ path: ordersPath, status: 500, times: 2 });
  const { result } = await openProvider();
  act(() => result.current.func__Refresh());
  await waitUntilRefreshed(result);
  await clock.advance(2000);
  expect(result.current).toMatchObject({ refreshing: false, hasFailed: true });
  await waitFor(async () => expect(await countRequests()).toBe(2));
  act(() => result.current.func__StopAll());
  await clock.advance(60_000);
  expect(await countRequests()).toBe(2);
  act(() => result.current.func__Refresh());
  await waitFor(() => expect(result.current.hasFailed).toBe(false));
});

it('counts the unread orders in each list', async () => {
  await openProvider();
  const updateOrders = (...statuses: number[]) =>
    act(() => store.dispatch(Delivery.updateOrdersAll({ data: statuses.map((status) => ({ status })) })));
  updateOrders(1, 8, -6);
  updateOrders(1, 8, 5, 6, 0, -6);
  expect(getUnreadState().unreadCount).toEqual({ serviceData__ONGOING: 1, serviceData__PAST: 2 });
});
