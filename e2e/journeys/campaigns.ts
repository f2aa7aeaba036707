/*
 * Opens three campaign banners on Home one after the other, then goes from the last campaign to a
 * doctor's profile. Each campaign but the last is closed with "Back", because the next banner is
 * on Home and the final step scrolls the list that is still open.
 */
import type { JourneyContext } from '../journey.ts';

export default async function openCampaigns({
  page,
  sandbox,
  beginStep,
  startSignedIn,
  takeScreenshot,
}: JourneyContext) {
  const findButton = (name: RegExp | string) => page.getByRole('button', { name });
  const openCampaign = async (bannerName: RegExp) => {
    // Some banners are animated, and Playwright's `click` would wait until they stand still.
    await findButton(bannerName).dispatchEvent('click');
    // These buttons belong to the listed doctors, so one of them shows that the campaign has
    // loaded.
    await findButton('View Profile').first().waitFor();
  };

  beginStep('The patient scrolls to the campaigns on Home');
  await startSignedIn(await sandbox.createAccount());
  const campaignsTitle = page.getByText('Connect with a trusted specialist today');
  await campaignsTitle.evaluate((element) => element.scrollIntoView({ block: 'center' }));
  await takeScreenshot('1-home');

  beginStep('The patient opens each campaign and sees its doctors');
  await openCampaign(/Autism Awareness/);
  await takeScreenshot('2-autism');
  await findButton('Back').click();
  await openCampaign(/Get Checked/);
  await takeScreenshot('3-sti');
  await findButton('Back').click();
  await openCampaign(/Reproductive Wellness/);
  await takeScreenshot('4-women');

  beginStep('The patient scrolls to a doctor and opens the profile');
  await page.mouse.move(180, 500);
  await page.mouse.wheel(0, 400);
  await takeScreenshot('5-collapsed');
  // `nth` counts from 0, so this is the third doctor.
  await findButton('View Profile').nth(2).click();
  await findButton(/^Book/).last().waitFor();
  await takeScreenshot('6-doctor');
}
