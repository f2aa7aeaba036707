import { writeFile } from 'node:fs/promises';
import type { Page } from 'playwright-core';

import { type Journey, pictures } from '../journey.ts';

/** This browser has no share sheet. The one given to it tells what it gets, and how much of it is the baby's line. */
const sharedPicture = (page: Page) =>
  page.evaluate(async () => {
    const file = await new Promise<File | undefined>((resolve) => {
      navigator.share = async (content) => resolve(content?.files?.[0]);
    });
    if (!file) throw new Error('No file was shared.');
    const image = await createImageBitmap(file);
    const pen = new OffscreenCanvas(image.width, image.height).getContext('2d');
    pen?.drawImage(image, 0, 0);
    const pixels = new Uint32Array(pen?.getImageData(0, 0, image.width, image.height).data.buffer ?? new ArrayBuffer());
    const purple = pixels.filter((pixel) => pixel === 0xffdc6f73).length / pixels.length;
    return { bytes: [...new Uint8Array(await file.arrayBuffer())], purple };
  });

/** From the card on Home through the tour to the chart, where a measurement is entered, shared and found again. */
export async function travel({ page, start, control, picture }: Journey) {
  await control.post('/flags', { app_vxbabybook: true, app_vxbabybook_AB: true });
  const account = await control.newAccount({ babies: true });
  await start(account);
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().click();
  const shows = (text: string | RegExp) => page.getByText(text).filter({ visible: true }).first().waitFor();
  const closed = () => page.getByRole('dialog').waitFor({ state: 'hidden' });
  const still = async (name: string) => {
    await page.waitForTimeout(700);
    await picture(name);
  };

  await press(/introduce you/);
  await shows("Here's your baby book!");
  await still('01-tour');
  await press('Next');
  await shows('Message me here');
  await still('02-tooltip');
  await press('Okay');
  await press(/Contact My Doctor/);
  await still('03-contact');
  await page.getByPlaceholder('How can I help?').fill('Is a mild fever normal after a vaccine?');
  await still('04-message');
  await press('SEND');
  await shows('Message has been sent.');
  await closed();
  await page.mouse.wheel(0, -600);
  await still('05-dashboard');

  await press(/Reyes.* old$/);
  await page.getByRole('radio', { name: 'Mia Reyes' }).click();
  await press('SELECT');
  await closed();
  await press(/^Height.*cm/);
  const chart = page.getByRole('img', { name: /^Height chart/ });
  const before = Number((await chart.getAttribute('aria-label'))?.replace(/\D/g, ''));
  await still('06-chart');

  await press('ADD');
  await press(/^Date of Measurement/);
  await still('07-day');
  await press('Select');
  await closed();
  await page.getByLabel('Height (cm)').fill('90.5');
  await page.getByLabel('Weight (kg)').fill('12.8');
  await still('08-entry');
  await press('Save');
  await page.getByRole('img', { name: `Height chart with ${before + 1} measurements` }).waitFor();
  await page.getByRole('link', { name: 'VIEW ALL GROWTH LOGS' }).scrollIntoViewIfNeeded();
  await still('09-saved');

  await press('Share');
  await still('10-share');
  const [shared] = await Promise.all([sharedPicture(page), press('Share')]);
  await writeFile(`${pictures}baby-growth-10-shared.png`, Uint8Array.from(shared.bytes));
  if (shared.purple < 0.003) throw new Error('The shared picture lacks the measurements.');
  const download = page.waitForEvent('download');
  await press('Save');
  if (!(await download).suggestedFilename().endsWith('.png')) throw new Error('The chart was not saved as a picture.');
  await shows('Screenshot successfully saved');
  await page.keyboard.press('Escape');
  await closed();

  await page.getByRole('link', { name: 'VIEW ALL GROWTH LOGS' }).click();
  await page.getByRole('tab', { name: 'Weight' }).click();
  await page.getByRole('button', { name: /^12\.8 kg/ }).waitFor();
  await still('11-history');
  await page
    .getByRole('button', { name: /Recorded by the doctor/ })
    .first()
    .click();
  await shows('Record Locked');
  await still('12-record');
  await press('Close');
  await closed();

  await control.post(`/babybook/${account.records.babies[0]?.token}/clear`);
  await page.goBack();
  await press('Request From Doctor');
  await shows('Request Sent!');
  await still('13-requested');
  await press('Close');
  await shows("You can add Mia's height and weight");
  await still('14-empty');
}
