/*
 * Fills in the registration form in one page, opens and closes a second tab halfway through, then
 * submits twice: first incomplete, then complete. The steps depend on their order, because the
 * form must survive the visit to the other tab and the rejected submission.
 */
import type { JourneyContext } from '../journey.ts';
import { createAccountSteps } from '../steps/account.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { openBrowserTab } from '../steps/events.ts';

/** A patient signs in with an unknown mobile number, and so creates a new account. */
export default async function register(journey: JourneyContext) {
  const { page, beginStep, startApp, takeScreenshot } = journey;
  const { press } = createBasicSteps(page);
  const { enterNumber, enterName, finishRegistration } = createAccountSteps(journey);
  const mobileNumber = '+639175550000';

  beginStep('The patient enters the mobile number and a long name');
  await startApp();
  await enterNumber(mobileNumber);
  await enterName('Maria Concepcion Bernadette', 'Dela Cruz-Villanueva');

  beginStep('The patient reads the privacy policy in another tab');
  const policyPage = await openBrowserTab(page, () => page.getByRole('link', { name: 'Privacy Policy' }).click());
  await policyPage.getByRole('heading', { name: 'Privacy Policy' }).waitFor();
  await policyPage.close();

  beginStep('The form rejects missing values, and still contains the name');
  // Up to here the journey has entered only the number and the name.
  await press('Submit');
  await takeScreenshot('1-incomplete');
  // Takes the same number that was entered at the start.
  await finishRegistration(mobileNumber);
  await takeScreenshot('2-home');
}
