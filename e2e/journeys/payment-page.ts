import assert from 'node:assert/strict';

import type { Journey } from '../journey.ts';

/** On the gateway's page a payment is declined, then made; the page that follows leads back to the app. */
export async function travel({ page, start, control, picture }: Journey) {
  const account = await control.newAccount();
  await start(account);
  const bills = `/records/${account.records.own.token}/bills`;
  const { id, checkoutURL } = await control.post<{ id: string; checkoutURL: string }>(bills, { pesos: 1250 });

  await page.goto(checkoutURL);
  await picture('1-checkout');
  await page.getByRole('button', { name: 'Decline the payment' }).click();
  await page.getByRole('heading', { name: 'Payment failed' }).waitFor();

  await page.goto(checkoutURL);
  await page.getByRole('button', { name: 'Pay ₱1,250.00' }).click();
  await page.getByRole('heading', { name: 'Payment successful' }).waitFor();
  await picture('2-paid');
  await assert.rejects(control.post(`/payments/${id}/pay`), /cleared/);

  const handedOver = page.waitForRequest('**/control/push/link');
  await page.getByRole('button', { name: 'Back to Tessaline' }).click();
  assert.match((await handedOver).postDataJSON().address, /\/success\?success=true$/);
}
