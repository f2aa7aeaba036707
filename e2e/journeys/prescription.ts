import assert from 'node:assert/strict';
import { readFile } from 'node:fs/promises';
import type { Download } from 'playwright-core';

import type { Journey } from '../journey.ts';

/** The doctor shares a prescription; the patient finds it, reads it and takes it out of the app. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const account = await control.newAccount();
  const { token } = account.records.own;
  await start(account);
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'prescription' });

  await page.getByRole('tab', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Prescriptions' }).click();
  const newest = page.getByRole('button', { name: /^Prescription from/ }).first();
  await newest.waitFor();
  await page.getByPlaceholder('Search prescriptions').waitFor();
  await picture('1-my-files');

  const asked = page.waitForRequest(`**/stored/*${uploadid}?*`);
  await newest.click();
  const url = (await asked).url();
  await page
    .getByRole('region', { name: 'Document' })
    .getByText(/Losartan/)
    .waitFor({ state: 'attached' });
  await page.getByText(/Patient: Liza A. Reyes/).waitFor({ state: 'attached' });
  await page.waitForFunction(() => {
    const canvas = document.querySelector('canvas');
    const pixels = canvas?.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height).data;
    return pixels?.some((value, index) => value < 100 && pixels[index | 3] === 255);
  });
  await picture('2-prescription');

  await page.getByRole('button', { name: 'Share' }).click();
  await page.getByRole('button', { name: 'Copy URL' }).waitFor();
  await picture('3-share');
  const outside = page.context().waitForEvent('request', (request) => request.url() === url);
  await page.getByRole('button', { name: 'Open Externally' }).click();
  await outside;
  await page.bringToFront();

  await goTo('Flow__Viewers/PDFViewer', { url, uploadid, token, filename: 'My Prescription.pdf' });
  await page.getByRole('button', { name: 'Share' }).last().click();
  const saved = page.waitForEvent('download', (download: Download) =>
    download.suggestedFilename().startsWith('MyPrescription_'),
  );
  await page.getByRole('button', { name: 'Download File' }).click();
  const sent = Buffer.from(await page.evaluate(async (address) => [...(await (await fetch(address)).bytes())], url));
  assert.deepEqual(await readFile(await (await saved).path()), sent);
}
