import assert from 'node:assert/strict';
import { writeFile } from 'node:fs/promises';
import type { Page } from 'playwright-core';

import { type JourneyContext, screenshotFolder } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { runAndWaitForEvent } from '../steps/events.ts';

/**
 * Waits until the app shares a picture of the growth chart. `purpleFraction` shows whether the picture contains the
 * chart's purple line.
 */
const getSharedChart = (page: Page) =>
  page.evaluate(async () => {
    const file = await new Promise<File | undefined>((resolve) => {
      navigator.share = async (content) => resolve(content?.files?.[0]);
    });
    if (!file) throw new Error('The app has shared no file.');
    const image = await createImageBitmap(file);
    const context = new OffscreenCanvas(image.width, image.height).getContext('2d');
    if (!context) throw new Error('The browser has no canvas.');
    context.drawImage(image, 0, 0);
    const pixels = new Uint32Array(context.getImageData(0, 0, image.width, image.height).data.buffer);
    // 0xffdc6f73 is the colour #736fdc, because the bytes of a pixel are in reverse order.
    const purplePixels = pixels.filter((pixel) => pixel === 0xffdc6f73);
    return {
      bytes: [...new Uint8Array(await file.arrayBuffer())],
      purpleFraction: purplePixels.length / pixels.length,
    };
  });

/**
 * A parent takes the guided tour of the baby book, adds a measurement, shares the growth chart and asks the doctor for
 * measurements.
 */
export default async function followBabyGrowth(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { waitForText, waitForAnimations } = createBasicSteps(page);
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().click();
  const waitUntilSheetIsClosed = () => page.getByRole('dialog').waitFor({ state: 'hidden' });
  const captureAfterAnimations = async (screenshotName: string) => {
    await waitForAnimations();
    await takeScreenshot(screenshotName);
  };
  await sandbox.post('/flags', { app_vxbabybook: true, app_vxbabybook_AB: true });
  const account = await sandbox.createAccount({ babies: true });

  beginStep("The parent takes the baby book's tour and sends the doctor a question");
  await startSignedIn(account);
  await press(/introduce you/);
  await waitForText("Here's your baby book!");
  await captureAfterAnimations('01-tour');
  await press('Next');
  await waitForText('Message me here');
  await captureAfterAnimations('02-tooltip');
  await press('Okay');
  await press(/Contact My Doctor/);
  await captureAfterAnimations('03-contact');
  await page.getByPlaceholder('How can I help?').fill('Is a mild fever normal after a vaccine?');
  await captureAfterAnimations('04-message');
  await press('SEND');
  await waitForText('Message has been sent.');
  await waitUntilSheetIsClosed();
  await page.mouse.wheel(0, -600);
  await captureAfterAnimations('05-dashboard');

  beginStep("The parent opens Mia's growth chart");
  await press(/Reyes.* old$/);
  await page.getByRole('radio', { name: 'Mia Reyes' }).click();
  await press('SELECT');
  await waitUntilSheetIsClosed();
  await press(/^Height.*cm/);
  const chartLabel = await page.getByRole('img', { name: /^Height chart/ }).getAttribute('aria-label');
  const previousCount = Number(chartLabel?.replace(/\D/g, ''));
  await captureAfterAnimations('06-chart');

  beginStep('The parent adds a measurement, and the chart shows it');
  await press('ADD');
  await press(/^Date of Measurement/);
  await captureAfterAnimations('07-day');
  await press('Select');
  await waitUntilSheetIsClosed();
  await page.getByLabel('Height (cm)').fill('90.5');
  await page.getByLabel('Weight (kg)').fill('12.8');
  await captureAfterAnimations('08-entry');
  await press('Save');
  await page.getByRole('img', { name: `Height chart with ${previousCount + 1} measurements` }).waitFor();
  const growthLogsLink = page.getByRole('link', { name: 'VIEW ALL GROWTH LOGS' });
  await growthLogsLink.scrollIntoViewIfNeeded();
  await captureAfterAnimations('09-saved');

  beginStep('The parent shares the chart as a picture, and saves it');
  await press('Share');
  await captureAfterAnimations('10-share');
  const sharedChart = await runAndWaitForEvent(getSharedChart(page), () => press('Share'));
  await writeFile(`${screenshotFolder}baby-growth-10-shared.png`, Uint8Array.from(sharedChart.bytes));
  assert.ok(sharedChart.purpleFraction >= 0.003, 'The shared picture does not show the measurements.');
  const download = await runAndWaitForEvent(page.waitForEvent('download'), () => press('Save'));
  assert.match(download.suggestedFilename(), /\.png$/);
  await waitForText('Screenshot successfully saved');
  await page.keyboard.press('Escape');
  await waitUntilSheetIsClosed();

  beginStep("The list of measurements contains the parent's, and a locked one of the doctor");
  await growthLogsLink.click();
  await page.getByRole('tab', { name: 'Weight' }).click();
  await page.getByRole('button', { name: /^12\.8 kg/ }).waitFor();
  await captureAfterAnimations('11-history');
  const doctorMeasurements = page.getByRole('button', { name: /Recorded by the doctor/ });
  await doctorMeasurements.first().click();
  await waitForText('Record Locked');
  await captureAfterAnimations('12-record');
  await press('Close');
  await waitUntilSheetIsClosed();

  beginStep('In a baby book without measurements, the parent asks the doctor for them');
  await sandbox.post(`/babybook/${account.records.babies[0]?.token}/clear`);
  await page.goBack();
  await press('Request From Doctor');
  await waitForText('Request Sent!');
  await captureAfterAnimations('13-requested');
  await press('Close');
  await waitForText("You can add Mia's height and weight");
  await captureAfterAnimations('14-empty');
}
