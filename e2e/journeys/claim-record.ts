import type { Journey } from '../journey.ts';

/** Follows the link to a clinic's record: captcha, consent, one-time code; then the account holds it. */
export async function travel({ page, sandbox, start, control, picture }: Journey) {
  const account = await control.newAccount();
  const { token, patient } = account.records.linked;
  await start(account);
  await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
  await control.post('/push/link', { address: `${sandbox.origin('site')}/record?token=${token}` });

  await page.frameLocator('iframe').getByLabel('I am human').click();
  await page.getByRole('checkbox').first().waitFor();
  await picture('1-consent');
  // Beside the words, some of which are links.
  for (const box of await page.getByRole('checkbox').all()) await box.click({ position: { x: 10, y: 10 } });
  await page.getByRole('button', { name: 'Accept' }).click();

  const entry = page.getByLabel(patient.mobilenumber.slice(-4));
  await entry.waitFor();
  await picture('2-code');
  const { code } = await control.get<{ code: string }>(`/codes/${patient.mobilenumber}`);
  await entry.fill(code);
  await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
  await picture('3-held');
}
