import type { Journey } from '../journey.ts';

/** The test call: refused at first, then with all its tips, and the patient's voice played back. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
  const shows = (text: string) => page.getByText(text).waitFor();
  await start(await control.newAccount());

  await goTo('Flow__Calls/IncomingCall', { testMode: true });
  await shows('This is just a test call.');
  await picture('1-explanation');
  await press('Start The Test');
  await press('Answer');
  await shows('is trying to call you');
  await picture('2-refused');

  await page.context().grantPermissions(['camera', 'microphone']);
  for (const state of ['hidden', 'visible'])
    await page.evaluate(`Object.defineProperty(document, 'visibilityState', { value: '${state}', configurable: true });
      document.dispatchEvent(new Event('visibilitychange'))`);
  await shows('Check your connection');
  await picture('3-connection');
  await press('Next');
  await press(/Tap here to record/);
  await page.waitForTimeout(1500);
  await press(/Recording/);
  await shows('Playing...');
  await shows('Tap here to record your voice');
  if (await page.getByText('Could not play back').count()) throw new Error('The recording was not played.');
  await picture('4-microphone');
  await press('Next');
  await shows('Audio Switch');
  await press('Next');
  await shows('Wave to the camera');
  await page.waitForFunction('document.querySelector("video")?.videoWidth');
  await picture('5-camera');
  await press('Next');
  await press('Ok');
  await press('End call');
  await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
}
