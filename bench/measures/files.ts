/*
 * Measures two long lists: "My Files" with 1,000 saved files, and a PDF document with 50 pages.
 * For the files it times the opening and counts the rendered cards, for the document it counts the
 * canvases. Both counts come from `getMaxWhileScrolling`, which needs the list to be open already.
 */
import type { Page } from 'playwright-core';

import { createPDF } from '../../e2e/createPDF.ts';
import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import {
  createSandboxClient,
  type MeasureContext,
  measurePress,
  measureShortestDurations,
  type Result,
  runInNewPage,
  slowDownProcessor,
  waitForIdleNetwork,
} from '../measure.ts';

export async function measure({ browser, appSandbox }: MeasureContext): Promise<Result[]> {
  const account = await createSandboxClient(appSandbox).createAccount();
  const signedInState = createSignedInState(account);
  const { token } = account.records.own;
  // The index serves as the hour, and `Date.UTC` carries it over into days, so every file gets its
  // own time: index 25 becomes 01:00 on January 2. Every third file, starting with index 0, is a
  // lab test.
  const files = Array.from({ length: 1000 }, (_, index) => ({
    uploadid: `file${index}.pdf`,
    pagetype: index % 3 ? 'prescription' : 'labtest',
    received: new Date(Date.UTC(2026, 0, 1, index)).toISOString(),
  }));
  const stateWithFiles = { ...signedInState, Files: { session: { [token]: { all: files } } } };

  let maxCardCount = 0;
  const measureFileList = () =>
    runInNewPage(browser, async (page) => {
      // Block this request, because its response would replace the 1,000 files with the few files of the sandbox.
      await page.route('**/messages/session/files*', (route) => route.abort());
      await startApp(page, appSandbox.getOrigin('app'), stateWithFiles);
      await page.getByRole('tab', { name: 'Account' }).click();
      const allFilesButton = page.getByRole('button', { name: 'All Files' });
      await allFilesButton.waitFor();
      await waitForIdleNetwork(page);
      await slowDownProcessor(page);
      const openingDuration = await measurePress(allFilesButton, { text: 'Sent on' });
      // Count the cards in the first run only. The number is always the same, and scrolling takes long on a slow
      // processor.
      maxCardCount ||= await getMaxWhileScrolling(page, () => page.getByText('Sent on').count());
      return openingDuration;
    });
  const { fileListDuration } = await measureShortestDurations({ fileListDuration: measureFileList });

  const maxPageCount = await runInNewPage(browser, async (page) => {
    const url = `${appSandbox.getOrigin('files')}/long.pdf`;
    const headers = { 'access-control-allow-origin': '*' };
    // Answer the request here with a generated document. The header lets the app read it from
    // another origin.
    await page.route(url, (route) => route.fulfill({ body: createPDF(50), headers }));
    await startApp(page, appSandbox.getOrigin('app'), signedInState);
    await goTo(page, 'Flow__Viewers/PDFViewer', { url });
    // Without `exact`, the name would also match pages 10 to 19.
    await page.getByRole('img', { name: 'Page 1', exact: true }).waitFor();
    const pageCount = await getMaxWhileScrolling(page, () => page.locator('canvas').count());
    // This fails unless the last page has been rendered, so the count can't come from a scroll
    // that stopped halfway.
    await page.getByRole('img', { name: 'Page 50' }).waitFor();
    return pageCount;
  });

  return [
    { description: 'Open "My Files" with 1,000 files', value: fileListDuration, budget: 200, unit: 'ms' },
    { description: 'Rendered cards at a time, of 1,000 files', value: maxCardCount, budget: 40 },
    { description: 'Rendered pages at a time, of a PDF document with 50', value: maxPageCount, budget: 4 },
  ];
}

/** Scrolls down, and counts the elements after each step. Returns the highest count. */
async function getMaxWhileScrolling(page: Page, countElements: () => Promise<number>): Promise<number> {
  let maxCount = 0;
  // The wheel scrolls the element under the mouse.
  await page.mouse.move(180, 400);
  // The 50 steps cover up to 30,000 pixels. The pause gives the page time to render before the
  // elements are counted.
  for (let scrolls = 0; scrolls < 50; scrolls += 1) {
    await page.mouse.wheel(0, 600);
    await page.waitForTimeout(50);
    maxCount = Math.max(maxCount, await countElements());
  }
  return maxCount;
}
