/*
 * Changes a queue position in the sandbox and checks that the waiting room follows. The page's
 * clock is under the test's control, so after each change the time jumps ahead by one polling
 * interval and the journey needn't wait for real seconds. The id of today's appointment comes from
 * the app's own response and addresses the later changes.
 */
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { runAndWaitForEvent } from '../steps/events.ts';

/** How often the app refreshes the queue: `pollingPeriodMs` in `useTodaysAppointment.ts`. */
const queuePollInterval = 15_000;

/** A patient watches the queue of today's consultation until it is the patient's turn. */
export default async function waitInQueue(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { waitForText, waitForHome } = createBasicSteps(page);
  const account = await sandbox.createAccount();
  const { token: recordToken, accesstoken } = account.records.own;
  // The clock has to be replaced before the app starts its timers, or the jumps below wouldn't
  // reach them.
  await page.clock.install();

  beginStep('The patient opens the waiting room');
  await startSignedIn(account);
  await waitForHome();
  // Both the end of the address and the token are compared, so the appointments of another profile
  // aren't mistaken for the patient's.
  const appointmentsResponse = page.waitForResponse(
    (response) =>
      response.url().endsWith('/appointments') && response.request().headers().authorization === `Token ${accesstoken}`,
  );
  const response = await runAndWaitForEvent(appointmentsResponse, () =>
    openScreen('Flow__Appointments/ConsultationEventTypeNow', { token: recordToken }),
  );
  const { now: todaysAppointment } = await response.json();
  const appointmentPath = `/appointments/${todaysAppointment.pqeid}`;
  await waitForText('There are 2 people ahead of you');
  await takeScreenshot('1-waiting-room');

  beginStep('One patient leaves the queue');
  await sandbox.post(appointmentPath, { ahead: 1, time: '23:59' });
  // The jump of 15 seconds makes the next refresh due at once, and that refresh brings the new
  // number.
  await page.clock.fastForward(queuePollInterval);
  await waitForText('There is 1 person ahead of you');
  await takeScreenshot('2-one-ahead');

  beginStep("It is the patient's turn");
  await sandbox.post(appointmentPath, { ahead: 0, status: 'Serving' });
  await page.clock.fastForward(queuePollInterval);
  await waitForText('Please standby for your turn.');
  await takeScreenshot('3-turn');
  await page.getByRole('button', { name: 'Cancel Request' }).scrollIntoViewIfNeeded();
  await takeScreenshot('4-summary');
}
