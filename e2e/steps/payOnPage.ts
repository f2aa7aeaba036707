import type { Page } from 'playwright-core';

/** Presses what opens a payment's page, pays the amount there and closes it. */
export async function payOnPage(page: Page, open: () => Promise<unknown>, amount: string) {
  const [tab] = await Promise.all([page.context().waitForEvent('page'), open()]);
  await tab.getByRole('button', { name: `Pay ${amount}` }).click();
  await tab.getByRole('heading', { name: 'Payment successful' }).waitFor();
  await tab.close();
}
