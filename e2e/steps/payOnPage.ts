import type { Page } from 'playwright-core';

import { openBrowserTab } from './events.ts';

/** Opens the payment page with `openPaymentPage`, pays the amount there, and closes the page. */
export async function payOnPage(page: Page, openPaymentPage: () => Promise<unknown>, amount: string) {
  const paymentPage = await openBrowserTab(page, openPaymentPage);
  await paymentPage.getByRole('button', { name: `Pay ${amount}` }).click();
  await paymentPage.getByRole('heading', { name: 'Payment successful' }).waitFor();
  await paymentPage.close();
}
