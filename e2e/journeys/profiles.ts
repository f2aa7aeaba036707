import type { Journey } from '../journey.ts';

/** Takes over the record that a clinic has made for the account's number: last name and birth date prove the right. */
export async function travel({ page, start, control, picture }: Journey) {
  await start(await control.newAccount({ unverified: true }));
  // The app offers it at the start, and the Account tab keeps the way to it.
  await page.getByRole('heading', { name: 'Unverified Profiles' }).waitFor();
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('tab', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Profiles Not all verified' }).click();
  await page.getByRole('button', { name: 'You have 1 unverified profile' }).click();
  await picture('1-unverified');
  await page.getByRole('button', { name: 'Lucas *****' }).click();

  await page.getByLabel('Last Name').fill('cruz');
  await page.getByRole('button', { name: 'Birthdate' }).click();
  for (const value of ['2019', 'February', '17']) await page.getByRole('radio', { name: value, exact: true }).click();
  await picture('2-date');
  await page.getByRole('button', { name: 'Select' }).click();
  await page.getByRole('button', { name: 'Birthdate: 02/17/2019' }).waitFor();
  const verify = page.getByRole('button', { name: 'Verify' });
  await verify.click();
  await page.getByText('Verification failed. Please try again.').waitFor();
  await picture('3-refused');

  await page.getByLabel('Last Name').fill(' reyes ');
  await verify.click();
  await page.getByText('Profile Verified!').waitFor();
  await picture('4-verified');
  await page.getByRole('heading', { name: 'Unverified Profiles' }).waitFor();
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('heading', { name: 'Lucas Reyes' }).waitFor();
  await picture('5-profiles');
}
