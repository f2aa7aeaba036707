import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { waitForPageCondition } from '../steps/waiting.ts';

/**
 * A patient uploads two pictures of an ID card: a photo from the camera, and a large file from the phone. Then the
 * patient finds both among the uploaded files.
 */
export default async function attachPhoto(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { press, waitForHome, pickFile } = createBasicSteps(page);
  const uploadParams = {
    cloudFileType: 'id',
    idType: 'idback',
    uploadConfig: { extraFormData: { idtype: 'idback' } },
  };
  const attach = async () => {
    await press('Attach');
    await waitForHome();
  };
  await page.context().grantPermissions(['camera', 'microphone']);
  await startSignedIn(await sandbox.createAccount());

  beginStep('The patient takes a photo and attaches it');
  await openScreen('Flow__Selectors/CameraRoll', { ...uploadParams, title: 'Upload ID Back' });
  await page.locator('video').waitFor();
  await press('Camera');
  await page.getByRole('button', { name: 'Take photo', disabled: false }).waitFor();
  await takeScreenshot('1-camera');
  await press('Take photo');
  await page.getByRole('img', { name: 'Chosen picture' }).waitFor();
  await takeScreenshot('2-preview');
  await attach();

  beginStep('The patient attaches a picture from the phone');
  await openScreen('Flow__Selectors/MediaChooser', uploadParams);
  await page.getByRole('button', { name: 'Photos' }).waitFor();
  await takeScreenshot('3-sources');
  await pickFile('Photos', 'assets/icon.png');
  await attach();

  beginStep('The patient sees both pictures, which the app has scaled down');
  await openScreen('Flow__Selectors/CameraRoll', { ...uploadParams, title: 'Upload ID Back' });
  await waitForPageCondition(page, '2 uploaded pictures are visible, neither larger than 1024 pixels', () => {
    const uploadedPictures = [...document.images].filter(
      ({ src, naturalWidth, naturalHeight }) =>
        src.includes('/stored/') && naturalWidth > 0 && Math.max(naturalWidth, naturalHeight) <= 1024,
    );
    return uploadedPictures.length === 2;
  });
  await takeScreenshot('4-roll');
}
