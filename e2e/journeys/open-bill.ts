/*
 * Works through the transaction history of a sample account, which must already contain an
 * unsettled, a refunded and a declined entry. One bill is paid and must then be listed as cleared,
 * and after that the filters of the consultations are opened one by one. Details are closed with
 * Escape, so that the list is free for the next step.
 */
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { payOnPage } from '../steps/payOnPage.ts';

/** A patient pays an open bill in the transaction history, and filters the consultations there. */
export default async function payOpenBill(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, waitForText } = createBasicSteps(page);

  beginStep('The patient pays an open bill, which then is cleared');
  await startSignedIn(await sandbox.createAccount());
  await page.getByRole('tab', { name: 'Account' }).click();
  await press('Transaction History');
  await waitForText('Unsettled');
  await takeScreenshot('1-bills');
  // Opening the bill is passed as a callback together with the expected amount, so that the helper
  // can follow the payment page that the press leads to.
  await payOnPage(page, () => press(/Unsettled/), '₱900.00');
  // The same amount with the new status shows that this bill has been settled, and not just any
  // other one.
  await press(/₱900\.00 Cleared/);
  await page.getByRole('button', { name: 'REQUEST REFUND' }).waitFor();
  await takeScreenshot('2-cleared');
  await page.keyboard.press('Escape');

  beginStep('The patient reads the questions about a refunded bill');
  await press(/Refunded/);
  await waitForText('Refund FAQs');
  await takeScreenshot('3-refund-questions');
  await page.keyboard.press('Escape');

  beginStep('The patient filters the consultations by type, doctor and date');
  await page.getByRole('tab', { name: 'Consultations' }).click();
  const declinedRequests = page.getByRole('button', { name: /Declined/ });
  await declinedRequests.first().waitFor();
  await takeScreenshot('4-requests');
  await press('Filters');
  await page.getByRole('checkbox', { name: 'Online' }).click();
  await takeScreenshot('5-filters');
  await press('Selected Providers: All');
  await page.getByRole('checkbox').first().click();
  await takeScreenshot('6-providers');
  // The search is limited to the dialog, because the page behind it can have its own "Back"
  // button.
  await page.getByRole('dialog').getByRole('button', { name: 'Back' }).click();
  await press('Date Range: All');
  // The space before the number and the comma after it select exactly the 4th. Without the space,
  // the 14th and the 24th would match too.
  await page.getByRole('checkbox', { name: / 4, / }).click();
  await page.getByRole('checkbox', { name: / 13, / }).click();
  await takeScreenshot('7-dates');
}
