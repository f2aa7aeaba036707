/*
 * Follows one lab request through its whole life: it arrives in a chat, becomes a booking, is
 * paid, and ends with a result. The journey plays the patient in the page, and the doctor and the
 * laboratory through the sandbox. The IDs collected on the way connect the steps, and at the end
 * they serve as private texts for the check of the sign-out. Page time and sandbox time must move
 * together, because the appointment lies in the future.
 */
import assert from 'node:assert/strict';
import type { Locator } from 'playwright-core';

import type { OrderRecord } from '@/modules/orders/schemas';

import { allFeaturesOn } from '../../sandbox/features/flags.ts';
import type { JourneyContext } from '../journey.ts';
import { checkSignOut } from '../steps/checkSignOut.ts';
import { sendFile } from '../steps/doctor.ts';
import { createLabSteps } from '../steps/labs.ts';
import { payOnPage } from '../steps/payOnPage.ts';
import { moveClocksTo, waitForSocket } from '../steps/waiting.ts';

/**
 * Shared by the chat step and the final check, so that the text that was sent is also the text
 * that is checked after the sign-out.
 */
const question = 'Do I have to fast for these?';

/** A patient gets a lab request from the doctor, books and pays for the tests, reads the result and signs out. */
export default async function followLabRequest(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, choose, fill, waitForText, openTab, waitUntilEnabled, fillExpressBooking } = createLabSteps(page);
  const chat = page.getByRole('log');
  await sandbox.post('/flags', allFeaturesOn);
  const account = await sandbox.createAccount();
  const { token: recordToken } = account.records.own;
  // The clock must be installed before the app starts, because a later step moves it to the time
  // of the appointment.
  await page.clock.install();

  beginStep('The doctor sends a lab request in the chat, and the patient asks about it');
  await startSignedIn(account);
  await openTab('Messages');
  await press(/Villareal — Liza/);
  // The doctor's file is sent only when the chat is connected. Otherwise, the message could arrive
  // before the app listens for it.
  await waitForSocket(sandbox, recordToken);
  const { uploadid } = await sendFile(sandbox, recordToken, 'labRequest');
  await fill('Message', question);
  await press('Send');
  await chat.getByText(question).waitFor();

  beginStep('The patient books the tests of this lab request at a branch');
  // The chat can already contain older lab requests, so the button is chosen by its position on
  // the screen.
  const newestRequest = await findLowest(chat.getByRole('button', { name: /^Lab Request/ }));
  await newestRequest.click();
  await press(/^Book a Lab Test/);
  await choose('Branch Walk-in');
  await press('Continue');
  await press('Skip');
  await waitForText('Lipid Profile');
  await waitUntilEnabled('Continue');
  await press('Continue');
  await fillExpressBooking();
  await waitUntilEnabled('Continue');
  await press('Continue');
  await waitForText('Branch Details');
  await page.getByRole('checkbox').click();
  await press('Send for Review');
  await waitForText('Your Booking is Under Review');
  await waitForText('Payment Details');
  await takeScreenshot('1-booked');

  beginStep('The laboratory confirms the booking, and the patient pays');
  // Only the first order is used, so the sandbox must list the new booking first.
  const [order] = await sandbox.get<[Required<OrderRecord>]>(`/accounts/${account.accountid}/orders`);
  const { orderid, orderrefno, timeOfAppointment, orderData } = order;
  // Proves that the booking refers to the request that was sent in this run, and not to another
  // one of the sample account.
  assert.equal(orderData[0]?.prescriptions?.[0]?.uploadid, uploadid);
  await press('Message Tessaline');
  // Moves the order one stage on. This first call makes it ready for payment, and the second one
  // below brings the results.
  await sandbox.post(`/orders/${orderid}/next`);
  // The total contains the two tests whose prices the app did not know yet when the patient booked them.
  await payOnPage(page, () => press('Pay Now'), '₱2,370.00');
  await waitForText("We've confirmed your payment");
  await takeScreenshot('2-paid');

  beginStep('At the time of the appointment, the patient opens the booking with its reference number');
  await moveClocksTo(journey, Number(timeOfAppointment));
  await press('View Details');
  await waitForText(`ZR VV${orderrefno}`);
  await takeScreenshot('3-at-the-branch');
  await press('Close');

  beginStep('The results are ready, and the patient finds them through the message about them');
  await sandbox.post(`/orders/${orderid}/next`);
  await openTab('Messages');
  // With the flag `s`, the dot also matches line breaks, which can separate the reference number
  // from the text of the message.
  await press(new RegExp(`${orderrefno}.*Your results are ready`, 's'));
  await press('View Order Details');
  await press('View Results');
  // The clocks were moved to the appointment and go on from there. The pattern therefore allows
  // 8:00 to 8:09, for example "8:03 am".
  const result = page.getByRole('button', { name: /^Lab Test Results.* at 8:0\d am$/s }).first();
  await result.waitFor();

  beginStep('The lab request offers no booking any more, because it has its result');
  const labRequest = page.getByRole('group').filter({ hasText: 'Lab Request from' }).first();
  // "Hidden" is also fulfilled if the button does not exist. The wait for the result above comes
  // first, so that the check does not pass merely because the files are still loading.
  await labRequest.getByRole('button', { name: /Book/ }).waitFor({ state: 'hidden' });
  await takeScreenshot('4-files');

  beginStep('The patient reads the result');
  await result.click();
  const documentText = page.getByRole('region', { name: 'Document' });
  // It is enough that the text is in the HTML. With the default state, Playwright would also
  // require it to be visible.
  await documentText.getByText(/Hemoglobin/).waitFor({ state: 'attached' });
  await takeScreenshot('5-result');
  await press('Back');
  await press('Back');
  await press('Close');
  await press('Back');

  const ids = [account.accountid, recordToken, uploadid, orderid, orderrefno];
  await checkSignOut(journey, {
    firstName: 'Liza',
    privateTexts: ['Reyes', 'Sampaguita', 'HbA1c', question, ...ids],
  });
}

/**
 * Returns the element that is lowest on the screen. In a chat, the newest element is the lowest, but it can have any
 * position in the HTML.
 */
async function findLowest(elements: Locator): Promise<Locator> {
  // The positions are read in a single call, in the order of the HTML. For tops of 300, 80 and
  // 520, the largest is 520 at index 2, so the third element is returned. `evaluateAll` does not
  // wait, so the elements must be there already. Without any, the index is -1, which `nth` takes
  // as the last element.
  const positions = await elements.evaluateAll((matchingElements) =>
    matchingElements.map((element) => element.getBoundingClientRect().top),
  );
  const lowestIndex = positions.indexOf(Math.max(...positions));
  // The locator keeps the index and not the element, so it should be used before the chat changes.
  return elements.nth(lowestIndex);
}
