/*
 * Tests the payment page without an order or a booking, on a bill that is created directly in the
 * sandbox. One bill passes through a declined payment, a successful one and a refused repetition,
 * before the button back to the app is tried.
 */
import assert from 'node:assert/strict';

import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { runAndWaitForEvent } from '../steps/events.ts';

/**
 * The order of the steps matters: the bill has to be declined while it is still open, because once
 * paid it accepts no further payment.
 */
export default async function tryPaymentPage(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press } = createBasicSteps(page);
  const waitForHeading = (name: string) => page.getByRole('heading', { name }).waitFor();
  const account = await sandbox.createAccount();
  await startSignedIn(account);
  const billsPath = `/records/${account.records.own.token}/bills`;
  // The 1250 pesos given here must appear on the button as "₱1,250.00".
  const bill = await sandbox.post<{ id: string; checkoutURL: string }>(billsPath, { pesos: 1250 });

  beginStep('The payment is declined');
  await page.goto(bill.checkoutURL);
  await takeScreenshot('1-checkout');
  await press('Decline the payment');
  await waitForHeading('Payment failed');

  beginStep("The patient pays, and the bill can't be paid twice");
  // The same address is opened again, which shows that a declined bill can still be paid.
  await page.goto(bill.checkoutURL);
  await press('Pay ₱1,250.00');
  await waitForHeading('Payment successful');
  await takeScreenshot('2-paid');
  // This second payment goes straight to the sandbox, so the refusal must come from the server and
  // not from the page. The check fails if the call succeeds or if the error doesn't mention
  // "cleared".
  await assert.rejects(sandbox.post(`/payments/${bill.id}/pay`), /cleared/);

  beginStep('The button on the payment page opens the app with the result of the payment');
  // In a browser, the payment page can't open the app itself, so it asks the sandbox to send the link to the app.
  const linkRequest = page.waitForRequest('**/control/push/link');
  const request = await runAndWaitForEvent(linkRequest, () => press('Back to Tessaline'));
  assert.match(request.postDataJSON().address, /\/success\?success=true$/);
}
