/*
 * Plays an insurance patient's visit in a browser, from the login with a health card to the
 * details of the finished consultation. The page acts as the patient, while posts to the sandbox
 * switch the feature on, accept the appointment and complete it. The token in the booking response
 * links the two sides, so the booking has to succeed before the sandbox can move the appointment
 * on.
 */
import { allFeaturesOn } from '../../sandbox/features/flags.ts';
import type { JourneyContext } from '../journey.ts';
import { getOneTimeCode } from '../steps/account.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { runAndWaitForResponse } from '../steps/events.ts';
import { waitForPoll } from '../steps/waiting.ts';

/** A patient signs in with a health card, and waits in the insurer's queue for a consultation. */
export default async function waitInInsurerQueue(journey: JourneyContext) {
  const { page, sandbox, beginStep, startApp, openScreen, takeScreenshot } = journey;
  const { press, findText, waitForText, waitForHome } = createBasicSteps(page);
  await sandbox.post('/flags', { app_vxhmodirect: allFeaturesOn.app_vxhmodirect });
  const { mobilenumber: mobileNumber } = await sandbox.createAccount();
  // The page's clock is replaced before the app starts, so that the timers of the app run on it
  // from the beginning.
  await page.clock.install();

  beginStep("The patient chooses the insurer and enters the health card's member ID");
  await startApp();
  await press(/Health Card Member Login/);
  await waitForText('Choose your provider');
  await takeScreenshot('1-providers');
  await press(/Rera Doduva/);
  // The member ID is derived from the new account: a mobile number that ends in 1234567 gives
  // M1234567.
  await page.getByLabel('Member ID').fill(`M${mobileNumber.slice(-7)}`);
  await takeScreenshot('2-member-id');
  await press('Continue');

  beginStep('The patient solves a captcha, and enters the code that the insurer sends');
  const captcha = page.frameLocator('iframe').getByLabel('I am human');
  // With `trial`, `click` only waits until the captcha can be pressed.
  await captcha.click({ trial: true });
  await takeScreenshot('3-captcha');
  await captcha.click();
  await waitForText('your registered contact');
  await page.getByRole('textbox').fill(await getOneTimeCode(sandbox, mobileNumber));
  await waitForText('Logging you in...');
  await waitForHome();

  beginStep('The patient requests a consultation and joins the queue');
  await press(/Rera Doduva/);
  await waitForText('Dili magamit karon');
  await takeScreenshot('4-doctors');
  await press('Primary Care');
  await takeScreenshot('5-confirm');
  // The press is passed as a callback, so that the helper can listen for the response before the
  // press causes it.
  const { requesttoken } = await runAndWaitForResponse<{ requesttoken: string }>(page, '/hmoregister/book', () =>
    press('Confirm'),
  );
  await waitForText('Hi, Liza!');
  await waitForPoll(journey, { interval: 7500, newElement: findText('YOU ARE CURRENTLY NUMBER') });
  await takeScreenshot('6-queue');
  await press('Back');
  await waitForText("You're currently 3rd in line");
  await takeScreenshot('7-home');

  beginStep("It is the patient's turn");
  await sandbox.post(`/appointments/${requesttoken}/accept`);
  // The pattern leaves out the position, because the number in front of "in line" can change once
  // the appointment is accepted.
  await press(/in line/);
  await waitForText('It’s now your turn, Liza!');
  // Playwright only reports responses that arrive after this call, so the app must still ask for
  // the status while the turn is on the screen.
  await page.waitForResponse((response) => response.url().includes('/hmoregister/status/'));
  await takeScreenshot('8-turn');

  beginStep('After the consultation, the app shows its details');
  await sandbox.post(`/appointments/${requesttoken}`, { status: 'Complete' });
  await waitForText('Consultation Details');
  await takeScreenshot('9-completed');
  await openScreen('hmodirect/memberships');
  await waitForText('Reyes, Liza Abad');
  await takeScreenshot('10-memberships');
}
