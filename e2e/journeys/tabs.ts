import type { Journey } from '../journey.ts';

/** Goes through the tabs, which keep their place, and from the directory's home by a tile to its doctors. */
export async function travel({ page, sandbox, start, control, picture }: Journey) {
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).click();
  await start(await control.newAccount());
  await page.getByRole('heading', { name: 'Consultations', exact: true }).waitFor();
  await picture('1-home');
  // The last card to come: it moves those below it.
  await page.getByText('MyFreeStyle Program').waitFor();
  await page.getByRole('button', { name: /^Save on lab tests/ }).scrollIntoViewIfNeeded();
  await picture('2-cards');
  const invitation = page.getByRole('button', { name: 'Enter Code' });
  await invitation.scrollIntoViewIfNeeded();
  const place = await invitation.boundingBox();
  await picture('3-end');

  await tab('Account');
  await page.getByRole('heading', { name: 'My Account' }).waitFor();
  await picture('4-account');
  await tab('Doctors');
  await tab('My Providers');
  await page
    .getByRole('button', { name: /Cristina Manalo/ })
    .first()
    .waitFor();
  await picture('5-providers');
  await tab('Home');
  if ((await invitation.boundingBox())?.y !== place?.y) throw new Error('Home has lost its place.');

  await tab('Doctors');
  await tab('Search');
  const viewAll = page.getByRole('button', { name: 'View All' });
  await page.getByRole('button', { name: 'General Care' }).waitFor();
  await picture('6-directory');
  await viewAll.first().click();
  await page.mouse.wheel(0, 400);
  await picture('7-grid');

  await control.post('/push/link', { address: `${sandbox.origin('site')}/city` });
  await page.getByPlaceholder('Search cities').waitFor();
  await picture('8-cities');
  await page.getByRole('button', { name: 'Quezon City' }).click();
  await page.getByRole('button', { name: /^Book/i }).first().waitFor();
}
