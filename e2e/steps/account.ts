import type { Journey } from '../journey.ts';
import { basicSteps } from './basics.ts';

/** How a patient gets into an account and out of it. Numbers are written as in "+639175550000". */
export function accountSteps({ page, control }: Pick<Journey, 'page' | 'control'>) {
  const { press, fill, sees, solveCaptcha, openTab, pickBirthday } = basicSteps(page);

  async function giveNumber(number: string) {
    await page.getByLabel('Mobile Number').fill(number.replace('+63', '0'));
    await press('Continue');
    await solveCaptcha();
  }

  async function giveCode(number: string) {
    await sees('Mobile No. Verification');
    const { code } = await control.get<{ code: string }>(`/codes/${number}`);
    await page.getByRole('textbox').fill(code);
  }

  async function giveName(firstname: string, lastname: string) {
    await fill('First Name', firstname);
    await fill('Last Name', lastname);
  }

  /** From the form that has a name in it to the home page. */
  async function finishRegistration(number: string) {
    await pickBirthday(/^Birthday/, 38);
    for (const box of await page.getByRole('checkbox').all()) await box.click({ position: { x: 10, y: 18 } });
    await press('Submit');
    await solveCaptcha();
    await giveCode(number);
    await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
  }

  async function register(number: string, firstname: string, lastname: string) {
    await giveNumber(number);
    await giveName(firstname, lastname);
    await finishRegistration(number);
  }

  async function signOut(firstname: string) {
    await openTab('Account');
    await press(firstname);
    await press('Logout');
    await page.getByLabel('Mobile Number').waitFor();
  }

  return { giveNumber, giveCode, giveName, finishRegistration, register, signOut };
}
