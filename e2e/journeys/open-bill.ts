import type { Journey } from '../journey.ts';
import { payOnPage } from '../steps/payOnPage.ts';

/** An open bill is paid from the history and reads as cleared; then the filters. */
export async function travel({ page, start, control, picture }: Journey) {
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
  await start(await control.newAccount());
  await page.getByRole('tab', { name: 'Account' }).click();
  await press('Transaction History');
  await page.getByText('Unsettled').waitFor();
  await picture('1-bills');
  await payOnPage(page, () => press(/Unsettled/), '₱900.00');
  await press(/₱900\.00 Cleared/);
  await page.getByRole('button', { name: 'REQUEST REFUND' }).waitFor();
  await picture('2-cleared');
  await page.keyboard.press('Escape');
  await press(/Refunded/);
  await page.getByText('Refund FAQs').waitFor();
  await picture('3-refund-questions');
  await page.keyboard.press('Escape');

  await page.getByRole('tab', { name: 'Consultations' }).click();
  await page
    .getByRole('button', { name: /Declined/ })
    .first()
    .waitFor();
  await picture('4-requests');
  await press('Filters');
  await page.getByRole('checkbox', { name: 'Online' }).click();
  await picture('5-filters');
  await press('Selected Providers: All');
  await page.getByRole('checkbox').first().click();
  await picture('6-providers');
  await page.getByRole('dialog').getByRole('button', { name: 'Back' }).click();
  await press('Date Range: All');
  for (const day of [/ 4, /, / 13, /]) await page.getByRole('checkbox', { name: day }).click();
  await picture('7-dates');
}
