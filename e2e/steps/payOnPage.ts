/*
 * Pays in the browser tab that the given action opens, and closes that tab only after the success
 * heading has appeared.
 */
import type { Page } from 'playwright-core';

import { openBrowserTab } from './events.ts';

export async function payOnPage(page: Page, openPaymentPage: () => Promise<unknown>, amount: string) {
  const paymentPage = await openBrowserTab(page, openPaymentPage);
  await paymentPage.getByRole('button', { name: `Pay ${amount}` }).click();
  await paymentPage.getByRole('heading', { name: 'Payment successful' }).waitFor();
  await paymentPage.close();
}
