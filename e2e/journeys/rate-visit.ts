/*
 * Takes a survey through three visits: one that is skipped, one that is left halfway, and one that
 * continues the saved answers and submits them. The ids of the appointment and of an open request
 * are read from the responses during the sign-in. Posts to the sandbox then complete the
 * consultation and deliver the notifications and the link that open the survey. The stored rating
 * is checked at the end, and the open request, untouched until then, is cancelled last.
 */
import assert from 'node:assert/strict';

import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';

/**
 * Describes only the fields that this journey reads, for both appointments and open requests.
 */
type Appointment = { requestid: string; pqeid: string; surveyinfo: { surveyid: string } };

export default async function rateConsultation(journey: JourneyContext) {
  const { page, sandboxServer, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { waitForText } = createBasicSteps(page);
  const findButton = (name: string | RegExp) => page.getByRole('button', { name }).last();
  const press = (buttonName: string | RegExp) => findButton(buttonName).click();
  // The survey shows more than one row of stars, so callers choose a row with first or last.
  const findStars = (count: number) => page.getByRole('radio', { name: `${count} stars` });
  const account = await sandbox.createAccount();

  beginStep('The app loads the appointment of today and an open request');
  // The two waits stand before the sign-in in the list, so they are already listening when the app
  // sends its requests.
  const [appointmentsResponse, requestsResponse] = await Promise.all([
    page.waitForResponse(async (response) => {
      // Profiles without an appointment today also get an answer from this address. Such a
      // response has no "now" value and is passed over.
      return response.url().endsWith('/api/appointments') && (await response.json()).now;
    }),
    page.waitForResponse(async (response) => {
      // An empty list has no first entry, so the wait goes on until a profile with an open request
      // answers.
      return response.url().endsWith('/appointments/requests') && (await response.json())[0];
    }),
    startSignedIn(account),
  ]);
  const { now: appointment }: { now: Appointment } = await appointmentsResponse.json();
  const [openRequest]: [Appointment] = await requestsResponse.json();

  beginStep('The doctor completes the consultation, and its card on Home offers a rating');
  // The survey id is taken from the answer to this change and opens the survey by notification and
  // by link.
  const completedAppointment = await sandbox.post<Appointment>(`/appointments/${appointment.pqeid}`, {
    status: 'Complete',
  });
  const { surveyid } = completedAppointment.surveyinfo;
  // This notification makes the app refresh its appointments at once.
  await sandbox.post('/push', { opened: true, data: { type: 'bookingaccept', token: account.records.own.token } });
  await press(/^Consultations$/i);
  await findButton(/^Rate/i).waitFor();

  beginStep(
    'A notification asks for a rating. The patient says that the consultation did not happen, and skips the rest',
  );
  await sandbox.post('/push', { opened: true, data: { surveyid } });
  await findButton('Yes, it is done').waitFor();
  await takeScreenshot('1-done');
  // The pattern is anchored at both ends, so a longer name that contains "no" doesn't match.
  await press(/^No$/i);
  await page.getByRole('radio', { name: 'Doctor did not show up' }).click();
  await takeScreenshot('2-not-completed');
  await press('Back');
  await press('Skip this for now');

  beginStep('A link asks for the rating again. The patient begins it, and leaves');
  await sandbox.post('/push/link', { address: `${sandboxServer.getOrigin('site')}/?surveyid=${surveyid}` });
  await press('Yes, it is done');
  // The first row gets three stars and the last row five. After that mixed rating, the survey
  // offers a field for complaints.
  await findStars(3).first().click();
  await takeScreenshot('3-stars');
  await findStars(5).last().click();
  await page.getByRole('checkbox', { name: 'Other' }).click();
  await page.getByRole('textbox').fill('A little hurried');
  await takeScreenshot('4-improve');
  // Escape doesn't close the survey at once: the app asks first, and the patient confirms.
  await page.keyboard.press('Escape');
  await press('Yes, exit');

  beginStep('The patient continues from the card, where the earlier answers are still selected');
  await press(/^Rate/i);
  await press('Yes, it is done');
  await page.getByRole('checkbox', { name: 'Other', checked: true }).waitFor();
  // Only the first row changes, from three to five stars. The last row keeps the five from the
  // earlier visit.
  await findStars(5).first().click();
  await page.getByRole('radio', { name: 'Good Communicator' }).click();
  // Wait until the triangle below the compliments points at the selected compliment.
  await page.locator('[style*="translateX(33px)"]').waitFor();
  await takeScreenshot('5-compliment');
  await press('Submit');
  await press('Close this');

  beginStep('The server has the final rating, without the complaint that the patient replaced by a better rating');
  const { response } = await sandbox.get<{ response: object }>(`/surveys/${surveyid}`);
  // Both ratings are 5, although the last row wasn't touched again, and the list of improvements
  // is empty although "Other" was still selected when the survey reopened. The comparison is
  // strict, so an extra field would fail too.
  assert.deepEqual(response, {
    consultexperience: 5,
    callquality: 5,
    describedoctor: [2],
    consultopenfeedback: '',
    consultimprove: [],
    consultimproveothers: '',
  });
  // The button for a new booking must be there first; only then does the missing rating button
  // show that the card has changed, and not that it is still loading.
  await findButton(/^Book/i).waitFor();
  await findButton(/^Rate/i).waitFor({ state: 'hidden' });

  beginStep('The patient cancels an open request');
  // The request belongs to the daughter, so her record's token goes with its id.
  await openScreen('FormScreen', {
    formType: 'AppointmentCancellation',
    _eventType: 'pending',
    requestid: openRequest.requestid,
    token: account.records.daughters.token,
  });
  await page.getByRole('radio', { name: 'Doctor has not accepted my request' }).click();
  await takeScreenshot('6-cancel');
  await press('CANCEL Consultation');
  await press(/^Yes$/i);
  await waitForText('Successfully cancelled the appointment');
}
