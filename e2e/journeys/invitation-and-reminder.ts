/*
 * Follows two ways in which a clinic can lead a patient into the app: an invitation to book, and
 * the reminder of an appointment. The sandbox creates both for records of one sample account, and
 * the page then opens them by screen parameters or by a push link. Each way is tried with a usable
 * case and with one that the app must hold back: an unknown invitation and an unverified profile.
 */
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';

/** A patient opens a clinic's invitation to book. Later, a reminder arrives, and the patient asks for another day. */
export default async function answerInvitationAndReminder(journey: JourneyContext) {
  const { page, sandboxServer, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { press, waitForText, waitForHome } = createBasicSteps(page);
  const account = await sandbox.createAccount();
  const { own, daughters, waiting } = account.records;
  const accountPath = `/accounts/${account.accountid}`;
  // Creates a new reminder for the record and hands its address to the app as a push link. The app
  // goes to `Tabbed` first, so that the link is opened from the same screen, whatever the step
  // before has left open.
  const openReminder = async (recordToken: string) => {
    const { id } = await sandbox.post<{ id: string }>(`${accountPath}/reminders/${recordToken}`);
    await openScreen('Tabbed');
    await sandbox.post('/push/link', { address: `${sandboxServer.getOrigin('api')}/apptreminder/${id}` });
  };
  const { invitetoken } = await sandbox.post<{ invitetoken: string }>(`${accountPath}/invites/${own.token}`, {
    pesos: 600,
  });

  beginStep('An invitation that no longer exists is unavailable');
  await startSignedIn(account);
  await waitForHome();
  // Only the invitation token is made up. The user tag is that of the real record, so the token
  // alone makes the invitation unavailable.
  await openScreen('Flow__Appointments/BookingInvite', { invitetoken: 'gone', usertag: own.usertag });
  await waitForText('no longer available');
  await takeScreenshot('1-unavailable');

  beginStep('An invitation shows the price, and leads to the booking form');
  await openScreen('Flow__Appointments/BookingInvite', { invitetoken });
  await waitForText('₱650.00');
  await takeScreenshot('2-invitation');
  await press('Proceed to Book');
  await page.getByRole('button', { name: 'Continue' }).waitFor();
  await takeScreenshot('3-form');

  beginStep('The patient opens the reminder of an appointment, and asks for another day and time');
  // The booking form is still open here. Reloading leaves it, so that the reminder begins in a
  // freshly loaded app.
  await page.reload();
  await waitForHome();
  await openReminder(daughters.token);
  await press('I cannot make it');
  await press('Next month');
  // Days that cannot be chosen are disabled. Taking the last enabled one avoids a fixed date,
  // which would stop working as time passes.
  await page.getByRole('radio', { disabled: false }).last().click();
  await takeScreenshot('4-another-day');
  await press(/^Preferred Time/);
  // Without `exact`, the text would also match "11:00 AM", which contains "1:00 AM".
  await page.getByRole('dialog').getByText('1:00 AM', { exact: true }).click();
  await takeScreenshot('5-time');
  await press('OK');
  await press('Reschedule');
  await waitForText('You have requested to reschedule.');
  await takeScreenshot('6-rescheduled');

  beginStep('The reminder of an unverified profile asks the patient to verify it first');
  await openReminder(waiting.token);
  await page.getByRole('button', { name: /^Verify / }).waitFor();
  await takeScreenshot('7-to-verify');
}
