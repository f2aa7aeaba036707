import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { PaymentTiles } from './PaymentTiles';

const onRefetch = jest.fn();

async function open() {
  const { records } = await signIn();
  const { id } = await control.post<{ id: string }>(`/records/${records.own.token}/bills`, { pesos: 500 });
  onRefetch.mockClear();
  openComponent(() => <PaymentTiles transactionID={id} specialPaymentMethods={['Canva']} onRefetch={onRefetch} />);
  return id;
}

it('starts one payment for a double press, shows which, and opens its page', async () => {
  const bill = await open();
  await control.fault({ host: 'pay', method: 'POST', delay: 200 });
  const tile = screen.getByRole('button', { name: /Pay using GCash/ });
  await userEvent.dblClick(tile);
  expect(within(tile).getByRole('progressbar')).toBeVisible();
  await waitForRoute('Flow__Viewers/Webview', { url: expect.stringContaining(bill), isPayment: true });
  expect((await control.calls('/api/checkouts')).filter(({ path }) => path.includes(bill))).toHaveLength(1);
});

it.each([
  [200, { status_code: 1 }, 'This transaction has already been cleared! Please refresh the screen.', 1],
  [200, { status_code: 2 }, 'This transaction has already been voided! Please refresh the screen.', 1],
  [200, { status_code: 21 }, 'Failed to Create Payment Intent!', 0],
  [200, { status_code: 13 }, 'Error Occurred', 0],
  [200, { status_code: 0, checkout_url: '' }, 'Error Occurred', 0],
  [200, { status_code: 0, checkout_url: 'http://pay.example/7' }, 'Error Occurred', 0],
  [500, {}, 'Error Occurred', 0],
])('tells of a start that ends in %s %j', async (status, body, message, reloads) => {
  await open();
  await control.fault({ host: 'pay', method: 'POST', status, body });
  await press(/Pay through Canva/);
  await screen.findByText(message);
  expect(onRefetch).toHaveBeenCalledTimes(reloads);
  await waitForRoute('Start');
});
