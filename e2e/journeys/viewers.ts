/*
 * Opens files in the app's viewers and checks the result in the page itself, through field values,
 * element widths and playback time. The files for the first viewer are sent into the patient's
 * record through the sandbox, and the screen is then opened directly with their details. The
 * damaged file and its replacement are both set up before the request that they answer. The
 * educational material follows, with a document, a picture and a video in turn.
 */
import { createPDF } from '../createPDF.ts';
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { sendFile } from '../steps/doctor.ts';
import { openBrowserTab } from '../steps/events.ts';
import { waitForPageCondition } from '../steps/waiting.ts';

/** A patient opens a picture, a video and three PDF files: a protected file, a damaged file, and a file with a link. */
export default async function openFiles(journey: JourneyContext) {
  const { page, sandboxServer, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { press, waitForText } = createBasicSteps(page);
  const account = await sandbox.createAccount();
  const { token: recordToken } = account.records.own;
  const firstPage = page.getByRole('img', { name: 'Page 1', exact: true });
  const openFile = async (fileType: 'protected' | 'labRequest') => {
    const file = await sendFile(sandbox, recordToken, fileType);
    await openScreen('Rezid__Viewers/FileViewer', { ...file, cloudFileType: 'session', url: '' });
  };
  await startSignedIn(account);
  await waitForText(/Villareal/);

  beginStep('A protected file opens with the right password only');
  await openFile('protected');
  await page.getByLabel('Password').fill('wrong');
  await takeScreenshot('1-password');
  await press('Submit');
  // Waits for the app to empty the field, because a password typed earlier could be erased by that
  // late clearing.
  await waitForPageCondition(page, 'the app has cleared the wrong password', () => {
    const passwordField = document.querySelector<HTMLInputElement>('[type=password]');
    return passwordField?.value === '';
  });
  await page.getByLabel('Password').fill('03141986');
  await press('Submit');
  await firstPage.waitFor();
  await press('Back');

  beginStep('A damaged file can be loaded again');
  // The answer has a successful status but a body that is no PDF, so the failure appears when the
  // viewer reads the file.
  await sandbox.addFault({ host: 'files', path: '/stored/', status: 200, body: { no: 'document' } });
  await openFile('labRequest');
  await page.getByRole('button', { name: 'Reload File' }).waitFor();
  await takeScreenshot('2-broken');
  const linkURL = `${sandboxServer.getOrigin('site')}/privacy`;
  // The header lets the page read the replaced answer even if the file comes from another origin.
  const fileWithLink = { body: createPDF(3, linkURL), headers: { 'access-control-allow-origin': '*' } };
  // Registered before the reload, and used for a single request, so that the reload receives this
  // PDF.
  await page.route('**/stored/**', (route) => route.fulfill(fileWithLink), { times: 1 });
  await press('Reload File');

  beginStep('The patient zooms into a page, and opens its link in another tab');
  await firstPage.dblclick({ position: { x: 20, y: 200 } });
  await waitForPageCondition(page, 'the page is wider than 600 pixels', () => {
    const canvas = document.querySelector('canvas');
    return (canvas?.clientWidth ?? 0) > 600;
  });
  // The link inside the PDF is reachable as a button whose name is its URL.
  const linkedPage = await openBrowserTab(page, () => press(linkURL));
  await linkedPage.close();
  await page.getByRole('button', { name: linkURL, exact: true }).waitFor();
  await press('Back');

  beginStep('The patient opens educational material, and zooms into its picture');
  await openScreen('Flow__Viewers/EducMaterial', { uploadid: `bloodPressure${recordToken}` });
  await firstPage.waitFor();
  await press('Next');
  await page.getByRole('img', { name: 'Picture' }).waitFor();
  // A double click at fixed coordinates doesn't wait for an element, so the picture must have
  // finished loading first.
  await page.getByRole('progressbar').waitFor({ state: 'detached' });
  await page.mouse.dblclick(180, 350);
  await waitForPageCondition(page, 'the picture is almost twice as wide as the screen', () => {
    const picture = document.querySelector('[alt=Picture]');
    // In a window 400 pixels wide, the picture must be wider than 760 pixels. A missing picture
    // counts as 0, and the wait goes on.
    return (picture?.getBoundingClientRect().width ?? 0) > 1.9 * window.innerWidth;
  });
  await takeScreenshot('3-zoomed');

  beginStep('The patient plays the video of the material');
  await press('Next');
  await page.locator('video').evaluate((video: HTMLVideoElement) => video.play());
  await waitForPageCondition(page, 'the video has played for half a second', () => {
    const video = document.querySelector('video');
    return (video?.currentTime ?? 0) > 0.5;
  });
  await takeScreenshot('4-video');
}
