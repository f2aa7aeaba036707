import type { Journey } from '../journey.ts';

/** Signs up to the sensor programme from Home's banner, pre-registers to the coaching, and looks for help. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const press = (name: RegExp | string) => page.getByRole('button', { name }).last().click();
  await start(await control.newAccount());
  await page.getByText('MyFreeStyle Program').scrollIntoViewIfNeeded();
  await picture('1-banner');
  await press(/MyFreeStyle Program/);
  await page.getByText('By Dudeze').waitFor();
  await picture('2-details');
  await press('Sign Up & Avail of Free First Sensor');
  await page.getByLabel('Middle Name').fill('Cruz');
  await picture('3-form');
  for (const name of ['Type 2', 'With tablets']) await page.getByRole('radio', { name }).click();
  await page.getByLabel('How many times a week').fill('7');
  await page.getByLabel('Who is your doctor?').fill('Dr. Manalo');
  await picture('4-questions');
  await press('Submit');
  await page.frameLocator('iframe').getByLabel('I am human').click();
  await page.getByText('Thank you for signing up!').waitFor();
  await picture('5-thanks');
  await press('Close');

  await goTo('FormScreen', { formType: 'Quorvela', preregister: true });
  await page.getByLabel('Middle Name').fill('Cruz');
  await page.getByLabel('Email').fill('liza@example.com');
  await page.getByRole('checkbox', { name: 'Hypertension', exact: true }).click();
  await picture('6-coaching');
  await press('Finish Pre-Registration');
  await page.getByText('Thanks for pre-registering!').waitFor();
  await picture('7-subscribed');
  await press(/Close|Back/);

  await page.getByRole('tab', { name: 'Account' }).click();
  await press('Help & Support');
  await page.getByRole('radio', { name: 'Quorvela' }).click();
  await press('Select');
  await page.getByText('How can we help?').waitFor();
  await picture('8-report');
}
