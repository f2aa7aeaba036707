import type { ControlClient } from '../../sandbox/controlClient.ts';
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from './basics.ts';

/** Returns the one-time code that the sandbox has sent to a mobile number or an email address. */
export async function getOneTimeCode(sandbox: ControlClient, recipient: string) {
  const { code } = await sandbox.get<{ code: string }>(`/codes/${recipient}`);
  return code;
}

/**
 * Creates functions with which a patient registers, signs in and signs out. Mobile numbers have the form
 * "+639175550000".
 */
export function createAccountSteps({ page, sandbox }: Pick<JourneyContext, 'page' | 'sandbox'>) {
  const { press, fill, waitForText, waitForHome, solveCaptcha, acceptConsents, openTab, pickBirthday } =
    createBasicSteps(page);

  async function enterNumber(mobileNumber: string) {
    await page.getByLabel('Mobile Number').fill(mobileNumber.replace('+63', '0'));
    await press('Continue');
    await solveCaptcha();
  }

  async function enterOneTimeCode(mobileNumber: string) {
    await waitForText('Mobile No. Verification');
    const code = await getOneTimeCode(sandbox, mobileNumber);
    await page.getByRole('textbox').fill(code);
  }

  async function enterName(firstName: string, lastName: string) {
    await fill('First Name', firstName);
    await fill('Last Name', lastName);
  }

  /** Completes the registration form, which already contains the name, and waits for Home. */
  async function finishRegistration(mobileNumber: string) {
    await pickBirthday(/^Birthday/, { yearsAgo: 38 });
    await acceptConsents();
    await press('Submit');
    await solveCaptcha();
    await enterOneTimeCode(mobileNumber);
    await waitForHome();
  }

  async function register(mobileNumber: string, firstName: string, lastName: string) {
    await enterNumber(mobileNumber);
    await enterName(firstName, lastName);
    await finishRegistration(mobileNumber);
  }

  async function signOut(firstName: string) {
    await openTab('Account');
    await press(firstName);
    await press('Logout');
    await page.getByLabel('Mobile Number').waitFor();
  }

  return { enterNumber, enterName, finishRegistration, register, signOut };
}
