import type { Journey } from '../journey.ts';

/** From its card a request is paid on the gateway's page and reads as paid without a pull; then the clinic accepts it. */
export async function travel({ page, start, control, picture }: Journey) {
  const account = await control.newAccount();
  const { unpaid } = await control.post<{ unpaid: { requestid: string } }>('/sample-consultations', account);
  await start(account);
  await page.getByRole('link', { name: 'View All' }).first().click();
  await page.getByText('Payment Needed').waitFor();
  await picture('1-list');

  await page.getByRole('button', { name: 'Pay Now' }).click();
  await page.getByText('Your Booking is For Payment').waitFor();
  await page.getByRole('button', { name: 'Add a Coupon or Gift Card?' }).click();
  await page.getByRole('radio', { name: 'Consultation Coupon' }).click();
  await page.getByRole('radio', { name: 'Consultation Coupon', checked: true }).waitFor();
  await page.keyboard.press('Escape');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await picture('2-coupon');

  const [gateway] = await Promise.all([
    page.context().waitForEvent('page'),
    page.getByRole('button', { name: /^GCash/ }).click(),
  ]);
  await gateway.getByRole('button', { name: 'Pay ₱450.00' }).click();
  await gateway.getByRole('heading', { name: 'Payment successful' }).waitFor();
  await gateway.close();
  await page.getByText('Paid', { exact: true }).waitFor();
  await picture('3-paid');

  await control.post(`/appointments/${unpaid.requestid}/accept`, { time: '09:30' });
  await page.getByRole('button', { name: /frequently asked questions/ }).click();
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByText('All Set for Your Consultation').waitFor();
  await picture('4-accepted');
}
