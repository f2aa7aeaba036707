import type { Journey } from '../journey.ts';

/** From the code of a clinic's invitation to the new profile: captcha, consent, one-time code. */
export async function travel({ page, start, control, picture }: Journey) {
  const account = await control.newAccount();
  const [invitation] = account.records.invited;
  if (!invitation?.invitecode) throw new Error('The sample account has no invitation.');
  await start(account);
  await page.getByRole('button', { name: 'Enter Code' }).click();
  await page.getByRole('textbox').fill(invitation.invitecode);
  await picture('1-code');
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.frameLocator('iframe').getByLabel('I am human').click();

  await page.getByRole('checkbox').first().waitFor();
  // Beside the words, some of which are links.
  for (const box of await page.getByRole('checkbox').all()) await box.click({ position: { x: 10, y: 10 } });
  await page.getByRole('button', { name: 'Accept' }).click();
  const { mobilenumber } = invitation.patient;
  const entry = page.getByLabel(mobilenumber.slice(-4));
  await entry.waitFor();
  const { code } = await control.get<{ code: string }>(`/codes/${mobilenumber}`);
  await entry.fill(code);

  await page.getByRole('tab', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Profiles', exact: true }).click();
  await page.getByRole('heading', { name: 'Eduardo Reyes' }).waitFor();
  await picture('2-profiles');
}
