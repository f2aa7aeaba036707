/*
 * Tests paying a bill from the tiles against a sandbox server, both when the payment page opens
 * and when the checkout fails. Each test creates its own bill with `renderTiles`, then adds a
 * fault to the payment host before it presses a tile.
 */
import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { PaymentTiles } from './PaymentTiles';

const onRefetch = jest.fn();

async function renderTiles() {
  const { records } = await signIn();
  const { id: billId } = await sandbox.post<{ id: string }>(`/records/${records.own.token}/bills`, { pesos: 500 });
  // The mock is shared by the whole module, so calls from an earlier case would distort the exact
  // counts checked below.
  onRefetch.mockClear();
  openComponent(() => <PaymentTiles transactionID={billId} specialPaymentMethods={['Canva']} onRefetch={onRefetch} />);
  return billId;
}

it('starts only one payment after a double press, shows a spinner on its button, and opens the payment page', async () => {
  const billId = await renderTiles();
  // The delay of 200 ms keeps the first request open during the second click and while the spinner
  // is checked.
  await sandbox.addFault({ host: 'pay', method: 'POST', delay: 200 });
  const tile = screen.getByRole('button', { name: /Pay using GCash/ });
  await userEvent.dblClick(tile);
  expect(within(tile).getByRole('progressbar')).toBeVisible();
  await waitForRoute('Flow__Viewers/Webview', { url: expect.stringContaining(billId), isPayment: true });
  // Filtering by the bill's ID leaves out checkouts of other bills.
  expect((await sandbox.getRequests('/api/checkouts')).filter(({ path }) => path.includes(billId))).toHaveLength(1);
});

// The last column is the number of refetches. Only codes 1 and 2, where the bill is already
// settled or voided, reload the data. Code 0 still fails if the checkout link is empty or isn't
// https.
it.each([
  [200, { status_code: 1 }, 'This transaction has already been cleared! Please refresh the screen.', 1],
  [200, { status_code: 2 }, 'This transaction has already been voided! Please refresh the screen.', 1],
  [200, { status_code: 21 }, 'Failed to Create Payment Intent!', 0],
  [200, { status_code: 13 }, 'Error Occurred', 0],
  [200, { status_code: 0, checkout_url: '' }, 'Error Occurred', 0],
  [200, { status_code: 0, checkout_url: 'http://pay.example/7' }, 'Error Occurred', 0],
  [500, {}, 'Error Occurred', 0],
])('shows an error after the response %s %j', async (status, body, message, refetchCount) => {
  await renderTiles();
  await sandbox.addFault({ host: 'pay', method: 'POST', status, body });
  await press(/Pay through Canva/);
  await screen.findByText(message);
  expect(onRefetch).toHaveBeenCalledTimes(refetchCount);
  await waitForRoute('Start');
});
