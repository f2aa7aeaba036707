import type { Journey } from '../journey.ts';
import { accountSteps } from '../steps/account.ts';

/** A number that nobody has signed in with leads to a new account. */
export async function travel({ page, start, control, picture }: Journey) {
  const { giveNumber, giveName, finishRegistration } = accountSteps({ page, control });
  const number = '+639175550000';
  await start();
  await giveNumber(number);
  await giveName('Maria Concepcion Bernadette', 'Dela Cruz-Villanueva');

  // The policy opens in a tab of its own, and the form waits as it was.
  const opened = page.context().waitForEvent('page');
  await page.getByRole('link', { name: 'Privacy Policy' }).click();
  const policy = await opened;
  await policy.getByRole('heading', { name: 'Privacy Policy' }).waitFor();
  await policy.close();

  await page.getByRole('button', { name: 'Submit' }).click();
  await picture('1-incomplete');
  await finishRegistration(number);
  await picture('2-home');
}
