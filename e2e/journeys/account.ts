import type { Journey } from '../journey.ts';

/** Sees the account, changes its e-mail address with a code, and signs out while the server is gone. */
export async function travel({ page, sandbox, start, control, picture }: Journey) {
  const email = 'liza@mail.example';
  await start(await control.newAccount({ firstname: 'Liza' }));
  await page.getByRole('tab', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Liza' }).click();
  await page.getByText('Profile Details').waitFor();
  await picture('1-profile');

  await page.getByRole('button', { name: 'Change Email' }).click();
  await page.getByLabel('Email').fill(email);
  await page.getByRole('button', { name: 'Save Changes' }).click();
  await page.frameLocator('iframe').getByLabel('I am human').click();
  const entry = page.getByLabel(`sent to ${email}`);
  await entry.waitFor();
  await picture('2-code');
  const { code } = await control.get<{ code: string }>(`/codes/${email}`);
  await entry.fill(code);
  await page.getByText('Profile Details').waitFor();
  await page.getByText(email).waitFor();
  await picture('3-changed');

  await sandbox.stop();
  await page.getByRole('button', { name: 'Logout' }).click();
  await page.getByLabel('Mobile Number').waitFor();
  await picture('4-signed-out');
}
