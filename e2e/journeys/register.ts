import type { Journey } from '../journey.ts';

/** A number that nobody has signed in with leads to a new account. */
export async function travel({ page, start, control, picture }: Journey) {
  const solveCaptcha = () => page.frameLocator('iframe').getByLabel('I am human').click();
  await start();
  await page.getByLabel('Mobile Number').fill('0917 555 0000');
  await page.getByRole('button', { name: 'Continue' }).click();
  await solveCaptcha();

  await page.getByLabel('First Name').fill('Maria Concepcion Bernadette');
  await page.getByLabel('Last Name').fill('Dela Cruz-Villanueva');

  // The policy opens in a tab of its own, and the form waits as it was.
  const opened = page.context().waitForEvent('page');
  await page.getByRole('link', { name: 'Privacy Policy' }).click();
  const policy = await opened;
  await policy.getByRole('heading', { name: 'Privacy Policy' }).waitFor();
  await policy.close();

  await page.getByRole('button', { name: 'Submit' }).click();
  await picture('1-incomplete');
  await page.getByRole('button', { name: 'Birthday' }).click();
  await page.getByRole('button', { name: 'Set Date' }).click();
  for (const box of await page.getByRole('checkbox').all()) await box.click({ position: { x: 10, y: 18 } });
  await page.getByRole('button', { name: 'Submit' }).click();
  await solveCaptcha();

  await page.getByText('Mobile No. Verification').waitFor();
  const { code } = await control.get<{ code: string }>('/codes/+639175550000');
  await page.getByRole('textbox').fill(code);
  await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
  await picture('2-home');
}
