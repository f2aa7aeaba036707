/*
 * Walks through three forms in one session: a sign-up reached from Home, a pre-registration opened
 * directly by its parameters, and a support form reached from the Account tab. A thank-you text
 * ends each of the first two, and the screen is then closed before the journey moves on.
 */
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';

/**
 * A patient signs up for the glucose sensor programme, pre-registers for the coaching programme, and opens the support
 * form of the coaching programme.
 */
export default async function joinProgrammes(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { waitForText, solveCaptcha } = createBasicSteps(page);
  // Screens can lie on top of each other and repeat a button's name, so the last match is pressed.
  // Names given as strings may be just a part of the button's full name.
  const press = (buttonName: RegExp | string) => page.getByRole('button', { name: buttonName }).last().click();
  const choose = (optionName: string) => page.getByRole('radio', { name: optionName }).click();

  beginStep('The patient opens the sensor programme from Home');
  await startSignedIn(await sandbox.createAccount());
  await page.getByText('MyFreeStyle Program').scrollIntoViewIfNeeded();
  await takeScreenshot('1-banner');
  await press(/MyFreeStyle Program/);
  await waitForText('By Dudeze');
  await takeScreenshot('2-details');

  beginStep('The patient signs up for the sensor programme');
  await press('Sign Up & Avail of Free First Sensor');
  await page.getByLabel('Middle Name').fill('Cruz');
  await takeScreenshot('3-form');
  await choose('Type 2');
  await choose('With tablets');
  await page.getByLabel('How many times a week').fill('7');
  await page.getByLabel('Who is your doctor?').fill('Dr. Manalo');
  await takeScreenshot('4-questions');
  await press('Submit');
  // The captcha is solved after the form is submitted, and the thanks are expected only after
  // that.
  await solveCaptcha();
  await waitForText('Thank you for signing up!');
  await takeScreenshot('5-thanks');
  await press('Close');

  beginStep('The patient pre-registers for the coaching programme');
  await openScreen('FormScreen', { formType: 'Quorvela', preregister: true });
  await page.getByLabel('Middle Name').fill('Cruz');
  await page.getByLabel('Email').fill('liza@example.com');
  // The exact match excludes longer labels that merely contain this word.
  await page.getByRole('checkbox', { name: 'Hypertension', exact: true }).click();
  await takeScreenshot('6-coaching');
  await press('Finish Pre-Registration');
  await waitForText('Thanks for pre-registering!');
  await takeScreenshot('7-subscribed');
  // Either name is accepted for the button that leaves the thank-you screen.
  await press(/Close|Back/);

  beginStep('The patient opens the support form of the coaching programme');
  await page.getByRole('tab', { name: 'Account' }).click();
  await press('Help & Support');
  await choose('Quorvela');
  await press('Select');
  await waitForText('How can we help?');
  await takeScreenshot('8-report');
}
