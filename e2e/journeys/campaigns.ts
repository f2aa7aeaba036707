import type { Journey } from '../journey.ts';

/** From Home into each kind of campaign, and to one of its doctors. */
export async function travel({ page, start, control, picture }: Journey) {
  const button = (name: RegExp | string) => page.getByRole('button', { name });
  const open = async (entry: RegExp, name: string) => {
    // The banners never stop pulsing.
    await button(entry).dispatchEvent('click');
    await button('View Profile').first().waitFor();
    await picture(name);
  };
  await start(await control.newAccount());
  await page
    .getByText('Connect with a trusted specialist today')
    .evaluate((words) => words.scrollIntoView({ block: 'center' }));
  await picture('1-home');
  await open(/Autism Awareness/, '2-autism');
  await button('Back').click();
  await open(/Get Checked/, '3-sti');
  await button('Back').click();
  await open(/Reproductive Wellness/, '4-women');
  await page.mouse.move(180, 500);
  await page.mouse.wheel(0, 400);
  await picture('5-collapsed');
  await button('View Profile').nth(2).click();
  await button(/^Book/).last().waitFor();
  await picture('6-doctor');
}
