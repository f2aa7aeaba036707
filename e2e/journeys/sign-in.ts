import { samplePatient } from '../../sandbox/features/samplePatients/samplePatients.ts';
import type { Journey } from '../journey.ts';

/** From a fresh start to the home page: number, captcha, one-time code. The next start is signed in. */
export async function travel({ page, start, control, picture }: Journey) {
  await control.post('/unverified');
  await start();
  await page.getByLabel('Mobile Number').fill('917 555 0150');
  const goOn = page.getByRole('button', { name: 'Continue' });
  await goOn.click({ trial: true }); // It grows into place.
  await picture('1-number');
  await goOn.click();
  await page.frameLocator('iframe').getByLabel('I am human').click();

  await page.getByText('Mobile No. Verification').waitFor();
  await picture('2-code');
  const { code } = await control.get<{ code: string }>(`/codes/${samplePatient.mobilenumber}`);
  await page.getByRole('textbox').fill(code);

  // A clinic has made a record for this number, which every start offers.
  const offer = page.getByRole('heading', { name: 'Unverified Profiles' });
  await offer.waitFor();
  await page.reload();
  await offer.waitFor();
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
  await picture('3-home');
}
