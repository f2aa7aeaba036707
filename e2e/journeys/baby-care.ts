import assert from 'node:assert/strict';

import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';

/** A parent records a vaccine and the milestones of a baby, gives feedback and reads about past consultations. */
export default async function keepBabyBook(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { choose, findText, waitForText, waitForAnimations } = createBasicSteps(page);
  const press = (name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true }).first().click();
  const scrollTo = (text: string | RegExp) => findText(text).scrollIntoViewIfNeeded();
  const captureAfter = async (expectedText: string | RegExp, screenshotName: string) => {
    await waitForText(expectedText);
    await waitForAnimations();
    await takeScreenshot(screenshotName);
  };
  await sandbox.post('/flags', { app_vxbabybook: true });
  const account = await sandbox.createAccount({ babies: true });
  const [girlToken, boyToken] = account.records.babies.map(({ token }) => token);
  const openBabyBook = async (babyToken?: string) => {
    await startSignedIn(account);
    await waitForText(/baby book/i);
    await openScreen('profile/dashboard', { babyToken });
  };

  beginStep('The parent sees the overdue vaccines, and that a vaccine recorded by the doctor is locked');
  await openBabyBook(boyToken);
  await findText('Overdue').click();
  await captureAfter('At Birth', '01-vaccines');
  await press(/^(BCG|Bacillus)/);
  await captureAfter('Status Locked', '02-locked');
  await findText(/^Close$/).click();
  await page.getByRole('dialog').waitFor({ state: 'hidden' });

  beginStep('The parent records an overdue dose, but the server fails to save it');
  await press(/^(DTaP|Diphtheria).*Overdue/);
  await choose('Taken');
  await captureAfter('Select Date', '03-status');
  await press('Select Date');
  await page.getByRole('radio', { name: /^\w+ 1, \d{4}$/ }).click();
  await captureAfter(/^Select$/, '04-day');
  await press(/^Select$/);
  await sandbox.addFault({ path: '/api/babybook/patient/immunization', method: 'POST', status: 500 });
  await press('Save');
  await waitForText('An unexpected error occurred.');

  beginStep('The parent saves the dose again without entering it again');
  await press(/^(DTaP|Diphtheria).*Overdue/);
  await press('Save');
  await waitForText('Vaccine status has been updated');
  await captureAfter(/Taken: \w+ 1, /, '05-marked');
  const { parentDoses } = await sandbox.get<{ parentDoses: unknown[] }>(`/babybook/${boyToken}`);
  assert.equal(parentDoses.length, 2);
  await page.getByRole('link', { name: /Immunization Calendar/ }).click();
  await page.locator('canvas').first().waitFor();
  await captureAfter('Childhood Immunization', '06-calendar');

  beginStep("The parent ticks all milestones of the girl's age");
  await openBabyBook(girlToken);
  await scrollTo(/Check off/);
  await captureAfter('Milestone Progress', '07-progress');
  await press('Milestone Progress');
  await waitForText('Can run');
  const openMilestones = page.getByRole('checkbox', { checked: false });
  while (await openMilestones.count()) await openMilestones.first().click();
  await captureAfter('Save Changes', '08-ticked');
  await press('Save Changes');
  await waitForText('Milestones updated successfully.');
  await findText('Milestones updated successfully.').waitFor({ state: 'hidden' });
  await captureAfter('Amazing Work!', '09-achieved');

  beginStep('The parent gives feedback about the baby book');
  await press('SEE WHAT’S NEXT');
  await choose('5');
  await captureAfter('Have you mentioned', '10-feedback');
  await choose('Yes');
  await page.getByRole('checkbox').filter({ visible: true }).click();
  await captureAfter('I may be contacted', '11-feedback-end');
  await press(/^Submit$/);
  await waitForText('Form has been submitted.');

  beginStep('After a restart the milestones are still ticked, and the parent reads the tips of an earlier age');
  await openBabyBook(girlToken);
  await press('Milestone Progress');
  await captureAfter('Baby has achieved all milestones!', '12-kept');
  await page.getByRole('tab', { name: '18 months' }).click();
  await waitForText('Catch Up on Milestones');
  await scrollTo('Say what to do');
  await captureAfter('Tips and Activities', '13-tips');
  await page.goBack();

  beginStep('The parent reads the summary of a past consultation and sees its files');
  await findText('Consultations & Files').click();
  await captureAfter('Past Consultations', '14-history');
  const pastConsultations = page.getByRole('button', { name: /Pediatrics ?\w{3}, / });
  await pastConsultations.first().click();
  await captureAfter('Health Log', '15-summary');
  await scrollTo('2 tests requested');
  await captureAfter('Attached Files', '16-summary-end');
  await page.goBack();
  await page.getByRole('tab', { name: 'All Files' }).click();
  await captureAfter(/Sent on/, '17-files');
}
