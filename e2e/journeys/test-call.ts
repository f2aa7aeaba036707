/*
 * Takes a test call from the refused start to its end, one check after another: connection,
 * microphone, then camera. The page begins without permissions, and gets them only after the app
 * has shown its message. Each check must show its own text before the journey presses Next.
 */
import assert from 'node:assert/strict';

import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { waitForPageCondition } from '../steps/waiting.ts';

/** A patient allows the app to use the camera and the microphone, and tests both in a test call. */
export default async function tryTestCall(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { press, waitForText, waitForHome } = createBasicSteps(page);
  // Redefines the property and then sends the event by hand, because a changed property alone
  // notifies no listener. Without `configurable`, the second call would throw, as the property
  // could not be defined again.
  const setPageVisibility = (state: 'hidden' | 'visible') =>
    page.evaluate(`
      Object.defineProperty(document, 'visibilityState', { value: '${state}', configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    `);

  beginStep('Without permission for camera and microphone, the test call does not begin');
  await startSignedIn(await sandbox.createAccount());
  await openScreen('Flow__Calls/IncomingCall', { testMode: true });
  await waitForText('This is just a test call.');
  await takeScreenshot('1-explanation');
  await press('Start The Test');
  await press('Answer');
  await waitForText('is trying to call you');
  await takeScreenshot('2-no-permission');

  beginStep('The patient gives the permission outside the app, and the test call begins');
  await page.context().grantPermissions(['camera', 'microphone']);
  // Going hidden and then visible looks to the app like a patient who left for the settings and
  // came back.
  await setPageVisibility('hidden');
  await setPageVisibility('visible');
  await waitForText('Check your connection');
  await takeScreenshot('3-connection');
  await press('Next');

  beginStep('The patient records a few words, and the app plays them');
  await press(/Tap here to record/);
  await page.waitForTimeout(1500);
  await press(/Recording/);
  await waitForText('Playing...');
  // The return of this label shows that playback is over, so the check for an error message comes
  // after it.
  await waitForText('Tap here to record your voice');
  assert.equal(await page.getByText('Could not play back').count(), 0);
  await takeScreenshot('4-microphone');
  await press('Next');

  beginStep("The patient sees the picture of the phone's own camera, and ends the test call");
  await waitForText('Audio Switch');
  await press('Next');
  await waitForText('Wave to the camera');
  // The width is undefined without a video element and 0 until the video's size is known, so both
  // count as not yet playing.
  await waitForPageCondition(page, "the patient's video is playing", () => document.querySelector('video')?.videoWidth);
  await takeScreenshot('5-camera');
  await press('Next');
  await press('Ok');
  await press('End call');
  await waitForHome();
}
