/*
 * Follows one stored document through the list, the viewer, a second tab and a download. The
 * address that the viewer requests is captured once and serves as the measure for the rest: the
 * new tab must request the same address, the viewer is opened again with it, and the saved file
 * must equal the bytes behind it. Waits for requests and downloads are set up before the press
 * that causes them, so a fast event can't slip by.
 */
import assert from 'node:assert/strict';
import { readFile } from 'node:fs/promises';
import type { Download } from 'playwright-core';

import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { sendFile } from '../steps/doctor.ts';
import { runAndWaitForEvent } from '../steps/events.ts';
import { waitForPageCondition } from '../steps/waiting.ts';

/** A patient finds and reads a prescription from the doctor, opens it in another tab and downloads it. */
export default async function readPrescription(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { press } = createBasicSteps(page);
  const account = await sandbox.createAccount();
  const { token: recordToken } = account.records.own;

  beginStep("The doctor sends a prescription, and the patient finds it among the account's files");
  await startSignedIn(account);
  const { uploadid } = await sendFile(sandbox, recordToken, 'prescription');
  await page.getByRole('tab', { name: 'Account' }).click();
  await press('Prescriptions');
  const newestPrescription = page.getByRole('button', { name: /^Prescription from/ }).first();
  await newestPrescription.waitFor();
  await page.getByPlaceholder('Search prescriptions').waitFor();
  await takeScreenshot('1-my-files');

  beginStep('The patient reads the prescription');
  // The upload id in the pattern makes sure that the captured address belongs to the prescription
  // sent above, and not to another stored file.
  const fileRequestEvent = page.waitForRequest(`**/stored/*${uploadid}?*`);
  const fileRequest = await runAndWaitForEvent(fileRequestEvent, () => newestPrescription.click());
  const url = fileRequest.url();
  const documentText = page.getByRole('region', { name: 'Document' });
  // The text only has to be in the document tree, not visible. Whether the page was really drawn
  // is checked on the canvas below.
  await documentText.getByText(/Losartan/).waitFor({ state: 'attached' });
  await page.getByText(/Patient: Liza A. Reyes/).waitFor({ state: 'attached' });
  await waitForPageCondition(page, 'the first page of the document contains dark pixels', () => {
    const canvas = document.querySelector('canvas');
    const pixelValues = canvas?.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height).data;
    // Without a canvas or its drawing context, the page counts as not drawn yet.
    if (!pixelValues) return false;
    // Each pixel has four values: red, green, blue and opacity.
    const getOpacity = (valueIndex: number) => pixelValues[valueIndex - (valueIndex % 4) + 3];
    // Value 9, for example, belongs to the third pixel, whose opacity is value 9 - 1 + 3 = 11. An
    // untouched canvas is full of transparent zeros, so darkness alone would also accept an empty
    // page.
    return pixelValues.some((value, index) => value < 100 && getOpacity(index) === 255);
  });
  await takeScreenshot('2-prescription');

  beginStep('The patient opens the document in another tab');
  await press('Share');
  await page.getByRole('button', { name: 'Copy URL' }).waitFor();
  await takeScreenshot('3-share');
  // The whole browser context is watched, because the request comes from a new tab and not from
  // this page.
  const requestFromNewTab = page.context().waitForEvent('request', (request) => request.url() === url);
  await runAndWaitForEvent(requestFromNewTab, () => press('Open Externally'));
  await page.bringToFront();

  beginStep('The patient downloads the document, and the saved file is complete');
  await openScreen('Flow__Viewers/PDFViewer', { url, uploadid, token: recordToken, filename: 'My Prescription.pdf' });
  await page.getByRole('button', { name: 'Share' }).last().click();
  // The given name "My Prescription.pdf" must lose its space and get an underscore after it in the
  // name of the download.
  const downloadEvent = page.waitForEvent('download', (download: Download) =>
    download.suggestedFilename().startsWith('MyPrescription_'),
  );
  const download = await runAndWaitForEvent(downloadEvent, () => press('Download File'));
  const savedFile = await readFile(await download.path());
  // The function runs in the browser, so the address is passed in as an argument. The bytes are
  // spread into a plain array of numbers, which can be handed back to Node.
  const originalBytes = await page.evaluate(async (fileURL) => {
    const response = await fetch(fileURL);
    return [...(await response.bytes())];
  }, url);
  assert.deepEqual(savedFile, Buffer.from(originalBytes));
}
