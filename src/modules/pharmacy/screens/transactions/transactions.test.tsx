import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';
import { statusCodes } from '@/modules/orders/constants';

it('shows medicine orders in tabs by status, and updates an order when its status changes', async () => {
  const { accountid, records } = await signIn();
  openRoute('Pharmacy/Transactions');
  await screen.findByText('Katipunan');
  expect(screen.getAllByText('Fulfilled')).toHaveLength(2);

  await userEvent.click(screen.getByRole('tab', { name: 'Ongoing' }));
  await screen.findByText('Confirmed');
  expect(screen.queryByText('Reorder')).toBeNull();

  await waitFor(async () => expect(JSON.stringify(await sandbox.get('/socket/joined'))).toContain(records.own.token));
  const orders = store.getState().Delivery.allOrders.data;
  const confirmedOrder = orders?.find(
    ({ ordertype, status }) => ordertype === 'medicine' && status === statusCodes.CONFIRMED,
  );
  await sandbox.post(`/orders/${confirmedOrder?.orderid}/next`, {});
  await sandbox.post('/socket/emit', { accountid, event: 'order message', payload: { type: 'orderstatus' } });
  await screen.findByText('Out for Delivery');
});

it('shows an error if loading or reordering fails, and reorders a cancelled order', async () => {
  store.dispatch({ type: 'system/reset' });
  await signIn();
  await sandbox.addFault({ path: '/api/medicine/account/orders', status: 500, times: 9 });
  openRoute('Pharmacy/Transactions', { selectedTab: 'cancelled' });
  await screen.findByText('Your orders could not be loaded.');
  await sandbox.delete('/faults');
  await press('Try again');
  await sandbox.addFault({ path: '/api/medicine/basket/reorder/', status: 500 });
  await press('Reorder');
  await screen.findByText('Transaction failed to add to basket');
  await press('Reorder');
  await waitForRoute('Pharmacy/Basket');
  await screen.findByLabelText(/^Quantity of/);
});
