/*
 * Moves between the tabs of a signed-in app and compares the place of one button on Home before
 * and after. The scroll check needs Home to be fully loaded first, since late content would move
 * the button for another reason. The last part leaves the tabs and enters the app through a link
 * that the sandbox pushes.
 */
import assert from 'node:assert/strict';

import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';

/**
 * A patient scrolls through Home and opens other tabs. Home keeps its scroll position. A link then leads to the doctors
 * of a city.
 */
export default async function lookAtTabs(journey: JourneyContext) {
  const { page, sandboxServer, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { waitForText } = createBasicSteps(page);
  const openTab = (name: string) => page.getByRole('tab', { name, exact: true }).click();
  const findButton = (name: string | RegExp) => page.getByRole('button', { name });
  const waitForHeading = (name: string) => page.getByRole('heading', { name, exact: true }).waitFor();

  beginStep('The patient scrolls through Home');
  await startSignedIn(await sandbox.createAccount());
  await waitForHeading('Consultations');
  await takeScreenshot('1-home');
  // This card loads later than the others, and pushes down the cards below it.
  await waitForText('MyFreeStyle Program');
  await findButton(/^Save on lab tests/).scrollIntoViewIfNeeded();
  await takeScreenshot('2-cards');
  // A locator is looked up anew on each use, so the same constant also finds the button after the
  // return to Home.
  const lastButton = findButton('Enter Code');
  await lastButton.scrollIntoViewIfNeeded();
  // The position is relative to the visible part of the page, so it changes with the scroll
  // position. If Home jumped back to its top, the button's y would be larger afterwards.
  const previousPosition = await lastButton.boundingBox();
  await takeScreenshot('3-end');

  beginStep('The patient opens other tabs, and Home is still scrolled to the same place afterwards');
  await openTab('Account');
  await waitForHeading('My Account');
  await takeScreenshot('4-account');
  await openTab('Doctors');
  await openTab('My Providers');
  await findButton(/Cristina Manalo/)
    .first()
    .waitFor();
  await takeScreenshot('5-providers');
  await openTab('Home');
  const newPosition = await lastButton.boundingBox();
  assert.equal(newPosition?.y, previousPosition?.y);

  beginStep('The patient opens the directory and all of its specialties');
  await openTab('Doctors');
  await openTab('Search');
  await findButton('General Care').waitFor();
  await takeScreenshot('6-directory');
  await findButton('View All').first().click();
  await page.mouse.wheel(0, 400);
  await takeScreenshot('7-grid');

  beginStep('A link opens the list of cities, and a city leads to its doctors');
  // The link comes from outside the app, while the directory is still open.
  await sandbox.post('/push/link', { address: `${sandboxServer.getOrigin('site')}/city` });
  await page.getByPlaceholder('Search cities').waitFor();
  await takeScreenshot('8-cities');
  await findButton('Quezon City').click();
  await findButton(/^Book/i).first().waitFor();
}
