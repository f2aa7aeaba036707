import assert from 'node:assert/strict';

import type { JourneyContext } from '../journey.ts';
import { createBookingSteps } from '../steps/booking.ts';
import { runAndWaitForEvent } from '../steps/events.ts';

const complaint = 'Chest pain when I climb stairs';

/** A patient describes a complaint to the health assistant and books a doctor, who gets a summary of that chat. */
export default async function bookFromAssistant(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { choose, waitForText, solveCaptcha } = createBookingSteps(page);
  const press = (name: string) => page.getByRole('button', { name, exact: true, disabled: false }).last().click();

  beginStep('The patient opens the health assistant');
  await startSignedIn(await sandbox.createAccount());
  await press('Talk to our health assistant');
  await page.getByRole('radio', { name: 'Yes' }).click();
  await takeScreenshot('1-intake');
  await press('Continue');
  await solveCaptcha();

  beginStep('The patient describes the complaint and answers the questions of the assistant');
  await page.getByRole('textbox', { name: 'Message' }).fill(complaint);
  await press('Send');
  await waitForText('1 of 3');
  await takeScreenshot('2-question');
  for (const answer of ['About a week', 'Mild', 'With effort', 'Yes', 'None']) await press(answer);

  beginStep('The assistant recommends a specialty and its doctors');
  const cardiology = page.getByRole('group', { name: 'Cardiology' });
  await cardiology.waitFor();
  await takeScreenshot('3-specialties');
  await cardiology.getByRole('button').click();
  await waitForText('Is there anything else I can help you with?');
  await takeScreenshot('4-doctors');

  beginStep('The patient picks a day next month at the first doctor');
  await page.getByRole('button', { name: 'Book Appointment' }).first().click();
  await waitForText('How would you like to consult?');
  await choose('In-Person');
  await press('Select Date');
  await press('Next month');
  const availableDays = page.getByRole('radio', { name: /, \d{4}$/, disabled: false });
  await availableDays.last().click();
  await press('CONFIRM DATE');
  await press('Continue');

  beginStep('The booking form contains the complaint, and the booking contains the summary of the chat');
  await page.locator('textarea', { hasText: complaint }).waitFor();
  await takeScreenshot('5-booking');
  await page.getByLabel('Home Address').fill('14 Sampaguita Street, Quezon City');
  const bookingResponse = page.waitForResponse(
    (response) => response.ok() && !!response.request().postData()?.includes('CHATBOTRESULT'),
  );
  const response = await runAndWaitForEvent(bookingResponse, () => press('Continue'));
  assert.match(response.request().postData() ?? '', /Notes: None/);
}
