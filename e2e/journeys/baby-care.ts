import assert from 'node:assert/strict';

import type { Journey } from '../journey.ts';

/** From the dashboard: a dose is marked, milestones are ticked and kept, a past visit is read, feedback is given. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  await control.post('/flags', { app_vxbabybook: true });
  const account = await control.newAccount({ babies: true });
  const [girl, boy] = account.records.babies.map(({ token }) => token);
  const shown = (text: string | RegExp) => page.getByText(text).filter({ visible: true }).first();
  const press = (name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true }).first().click();
  const choose = (name: string) => page.getByRole('radio', { name, exact: true }).click();
  const look = async (text: string | RegExp, name: string) => {
    await shown(text).waitFor();
    // Sheets rise and bars grow.
    await page.waitForTimeout(900);
    await picture(name);
  };
  const openBook = async (babyToken?: string) => {
    await start(account);
    await shown(/baby book/i).waitFor();
    await goTo('profile/dashboard', { babyToken });
  };

  await openBook(boy);
  await shown('Overdue').click();
  await look('At Birth', '01-vaccines');
  await press(/^(BCG|Bacillus)/);
  await look('Status Locked', '02-locked');
  await shown(/^Close$/).click();
  await page.getByRole('dialog').waitFor({ state: 'hidden' });
  await press(/^(DTaP|Diphtheria).*Overdue/);
  await choose('Taken');
  await look('Select Date', '03-status');
  await press('Select Date');
  await page.getByRole('radio', { name: /^\w+ 1, \d{4}$/ }).click();
  await look(/^Select$/, '04-day');
  await press(/^Select$/);
  await control.fault({ path: '/api/babybook/patient/immunization', method: 'POST', status: 500 });
  await press('Save');
  await shown('An unexpected error occurred.').waitFor();
  // What was chosen is still there.
  await press(/^(DTaP|Diphtheria).*Overdue/);
  await press('Save');
  await shown('Vaccine status has been updated').waitFor();
  await look(/Taken: \w+ 1, /, '05-marked');
  assert.equal((await control.get<{ parentDoses: unknown[] }>(`/babybook/${boy}`)).parentDoses.length, 2);
  await page.getByRole('link', { name: /Immunization Calendar/ }).click();
  await page.locator('canvas').first().waitFor();
  await look('Childhood Immunization', '06-calendar');

  await openBook(girl);
  await shown(/Check off/).scrollIntoViewIfNeeded();
  await look('Milestone Progress', '07-progress');
  await press('Milestone Progress');
  await shown('Can run').waitFor();
  const open = page.getByRole('checkbox', { checked: false });
  while (await open.count()) await open.first().click();
  await look('Save Changes', '08-ticked');
  await press('Save Changes');
  await shown('Milestones updated successfully.').waitFor();
  await shown('Milestones updated successfully.').waitFor({ state: 'hidden' });
  await look('Amazing Work!', '09-achieved');
  await press('SEE WHAT’S NEXT');
  await choose('5');
  await look('Have you mentioned', '10-feedback');
  await choose('Yes');
  await page.getByRole('checkbox').filter({ visible: true }).click();
  await look('I may be contacted', '11-feedback-end');
  await press(/^Submit$/);
  await shown('Form has been submitted.').waitFor();

  await openBook(girl);
  await press('Milestone Progress');
  await look('Baby has achieved all milestones!', '12-kept');
  await page.getByRole('tab', { name: '18 months' }).click();
  await shown('Catch Up on Milestones').waitFor();
  await shown('Say what to do').scrollIntoViewIfNeeded();
  await look('Tips and Activities', '13-tips');
  await page.goBack();

  await shown('Consultations & Files').click();
  await look('Past Consultations', '14-history');
  await page
    .getByRole('button', { name: /Pediatrics ?\w{3}, / })
    .first()
    .click();
  await look('Health Log', '15-summary');
  await shown('2 tests requested').scrollIntoViewIfNeeded();
  await look('Attached Files', '16-summary-end');
  await page.goBack();
  await page.getByRole('tab', { name: 'All Files' }).click();
  await look(/Sent on/, '17-files');
}
