/*
 * Goes through the booking form with a health card as payment, then submits the form for the
 * letter twice. Between the two attempts nothing but the LOA number changes, so the different
 * outcomes come down to that number. The sandbox plays the insurer that knows the letter.
 */
import type { JourneyContext } from '../journey.ts';
import { createBookingSteps } from '../steps/booking.ts';

/**
 * A patient books a consultation that the health card pays. The insurer has already sent a letter of authorization
 * (LOA). A wrong LOA number is rejected, and the right one is accepted.
 */
export default async function bookWithHealthCard(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { press, choose, pickDayFromToday, enterReason, pickFile } = createBookingSteps(page);
  await page.context().grantPermissions(['camera', 'microphone']);

  beginStep('The patient chooses to pay with a health card');
  await startSignedIn(await sandbox.createAccount());
  await openScreen('FormScreen', { formType: 'BookingAppointment', usertag: 'rvillare' });
  await choose('In-Person');
  await choose('YES');
  await press('OK');
  await press('Choose your Health Card');
  await choose('Maagap Health');
  await takeScreenshot('1-cards');
  await press('Choose');
  await pickDayFromToday(2);
  await press('Continue');
  await enterReason('Yearly check-up');
  await choose('Liza');
  await press('Continue');

  beginStep('The patient attaches the LOA, but enters a wrong LOA number');
  await choose('NO, I ALREADY HAVE AN LOA');
  await page.getByLabel('Member ID').fill('M20417');
  // The right number with a suffix: this shows that a number which merely begins like the real
  // one, L5531, isn't enough.
  await page.getByLabel('LOA No.').fill('L5531-6');
  await takeScreenshot('2-letter');
  await press(/Upload LOA file/);
  await pickFile('Files', 'sandbox/samples/guide.pdf');
  await press('Attach');
  const guide = page.getByText('Provide these details to Maagap Health');
  // Calls the browser's own method, which moves the text to the top even if it is already visible.
  // Playwright's `scrollIntoViewIfNeeded` would then do nothing.
  await guide.evaluate((element) => element.scrollIntoView());
  await takeScreenshot('3-guide');
  await press('Submit');
  await page.getByRole('heading', { name: 'LOA number does not exist' }).waitFor();
  await takeScreenshot('4-rejected');
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();

  beginStep('The patient corrects the LOA number, and the request is sent');
  // `fill` replaces the whole value. The member ID and the attached file stay from the first
  // attempt.
  await page.getByLabel('LOA No.').fill('L5531');
  await press('Submit');
  await page.getByRole('heading', { name: 'Consultation Request' }).waitFor();
  await takeScreenshot('5-requested');
}
