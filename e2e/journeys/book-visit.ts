/*
 * Spans two days in one run by moving time forward. The sandbox and the page have separate clocks,
 * and both must jump by the same amount. The `requestid` from the booking response links the
 * patient's request to the clinic's actions, which are posts to the sandbox.
 */
import type { JourneyContext } from '../journey.ts';
import { createBookingSteps } from '../steps/booking.ts';
import { runAndWaitForResponse } from '../steps/events.ts';

/**
 * Equals 172,800,000 milliseconds, and must agree with the day chosen by `pickDayFromToday(2)`.
 * Otherwise the consultation wouldn't be "Today" after the jump.
 */
const twoDays = 2 * 24 * 3_600_000;
/** How often the app refreshes the queue: `pollingPeriodMs` in `useTodaysAppointment.ts`. */
const queuePollInterval = 15_000;

/**
 * A patient books a consultation at a clinic. Two days later, the app shows the queue until it is the patient's turn.
 */
export default async function visitClinic(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, choose, waitForText, findAndBook, pickDayFromToday, enterReason } = createBookingSteps(page);
  await sandbox.post('/directory/available', { usertag: 'rvillare', available: false });
  // Installed before the app starts, so that `fastForward` also drives the timers that the app
  // sets while loading.
  await page.clock.install();

  beginStep('The patient searches for a doctor on Home, and chooses a consultation in person');
  await startSignedIn(await sandbox.createAccount());
  await findAndBook('Villareal');
  await waitForText('How would you like to consult?');
  await takeScreenshot('1-type');
  await choose('In-Person');
  await pickDayFromToday(2);
  await takeScreenshot('2-schedule');
  await press('Continue');

  beginStep('The patient completes the booking');
  await enterReason('Headaches in the morning');
  await choose('Liza');
  await page.getByLabel('First Name').waitFor();
  await takeScreenshot('3-profile');
  const { requestid } = await runAndWaitForResponse<{ requestid: string }>(page, '/appointments/book', () =>
    press('Continue'),
  );
  await waitForText('Your Booking is Under Review');
  await takeScreenshot('4-requested');

  beginStep('The clinic accepts the booking, and the patient opens it on Home');
  // Five minutes before midnight is still ahead at nearly any hour at which the journey may run,
  // since the jump of two days keeps the time of day.
  await sandbox.post(`/appointments/${requestid}/accept`, { time: '23:55' });
  await press('Close');
  await press(/Request Accepted.*at 11:55 pm/s);
  await waitForText('All Set for Your Consultation');
  await takeScreenshot('5-accepted');
  await press('Close');

  beginStep('On the day of the consultation, the patient sees the queue');
  // Set the queue before the clocks move, so that the app finds 2 people when the day begins.
  await sandbox.post(`/appointments/${requestid}`, { ahead: 2 });
  await sandbox.moveClock(twoDays);
  await page.clock.fastForward(twoDays);
  await page.getByText('Today at 11:55 pm').click();
  await waitForText('There are 2 people ahead of you');
  await takeScreenshot('6-queue');

  beginStep("The queue gets shorter, until it is the patient's turn");
  await sandbox.post(`/appointments/${requestid}`, { ahead: 1 });
  // `fastForward` fires a due timer at most once, so this jump stands for one refresh. The new
  // queue must be posted before it, or the refresh would fetch the old number.
  await page.clock.fastForward(queuePollInterval);
  await waitForText('There is 1 person ahead of you');
  await sandbox.post(`/appointments/${requestid}`, { ahead: 0, status: 'Serving' });
  await page.clock.fastForward(queuePollInterval);
  await waitForText('You may visit your provider now');
  await takeScreenshot('7-turn');
}
