import assert from 'node:assert/strict';

import type { OrderRecord } from '@/modules/orders/schemas';

import { allFeaturesOn } from '../../sandbox/features/flags.ts';
import type { Journey } from '../journey.ts';
import { handOver } from '../steps/handOver.ts';
import { labSteps } from '../steps/labs.ts';
import { payOnPage } from '../steps/payOnPage.ts';
import { joined, sleepUntil } from '../steps/waiting.ts';

const question = 'Do I have to fast for these?';

/** A doctor's lab request goes from the chat to a booking, its payment and its result; then the patient signs out. */
export async function travel(journey: Journey) {
  const { page, start, control, picture } = journey;
  const { press, choose, fill, sees, openTab, ready, fillExpressBooking } = labSteps(page);
  await control.post('/flags', allFeaturesOn);
  const account = await control.newAccount();
  const { token } = account.records.own;
  await page.clock.install();
  await start(account);

  await openTab('Messages');
  await press(/Villareal — Liza/);
  await joined(control, token);
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'labRequest' });
  await fill('Message', question);
  await press('Send');
  await page.getByRole('log').getByText(question).waitFor();
  const requests = page.getByRole('log').getByRole('button', { name: /^Lab Request/ });
  // The newest is the lowest on the screen, wherever the list has put it in the page.
  const tops = await requests.evaluateAll((all) => all.map((one) => one.getBoundingClientRect().top));
  await requests.nth(tops.indexOf(Math.max(...tops))).click();
  await press(/^Book a Lab Test/);
  await choose('Branch Walk-in');
  await press('Continue');
  await press('Skip');
  await sees('Lipid Profile');
  await ready('Continue');
  await press('Continue');
  await fillExpressBooking();
  await ready('Continue');
  await press('Continue');
  await sees('Branch Details');
  await page.getByRole('checkbox').click();
  await press('Send for Review');
  await sees('Your Booking is Under Review');
  await sees('Payment Details');
  await picture('1-booked');

  const [{ orderid, orderrefno, timeOfAppointment, orderData }] = await control.get<[Required<OrderRecord>]>(
    `/accounts/${account.accountid}/orders`,
  );
  assert.equal(orderData[0]?.prescriptions?.[0]?.uploadid, uploadid);
  await press('Message Tessaline');
  await control.post(`/orders/${orderid}/next`);
  // With the two tests whose prices were still to be determined.
  await payOnPage(page, () => press('Pay Now'), '₱2,370.00');
  await sees("We've confirmed your payment");
  await picture('2-paid');

  await sleepUntil(journey, Number(timeOfAppointment));
  await press('View Details');
  await sees(`ZR VV${orderrefno}`);
  await picture('3-at-the-branch');
  await press('Close');
  await control.post(`/orders/${orderid}/next`);
  await openTab('Messages');
  await press(new RegExp(`${orderrefno}.*Your results are ready`, 's'));
  await press('View Order Details');
  await press('View Results');
  const result = page.getByRole('button', { name: /^Lab Test Results.* at 8:0\d am$/s }).first();
  await result.waitFor();
  // A request that has its result offers no booking any more.
  const request = page.getByRole('group').filter({ hasText: 'Lab Request from' }).first();
  await request.getByRole('button', { name: /Book/ }).waitFor({ state: 'hidden' });
  await picture('4-files');
  await result.click();
  await page
    .getByRole('region', { name: 'Document' })
    .getByText(/Hemoglobin/)
    .waitFor({ state: 'attached' });
  await picture('5-result');
  await press('Back');
  await press('Back');
  await press('Close');
  await press('Back');

  const ids = [account.accountid, token, uploadid, orderid, orderrefno];
  await handOver(journey, 'Liza', ['Reyes', 'Sampaguita', 'HbA1c', question, ...ids]);
}
