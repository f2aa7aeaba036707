import type { Journey } from '../journey.ts';

/** A photo from the camera goes up as an ID, and is among the account's files afterwards; so is a scaled picture. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const asID = { cloudFileType: 'id', idType: 'idback', uploadConfig: { extraFormData: { idtype: 'idback' } } };
  const hasPictures = (count: number) =>
    page.waitForFunction(
      `[...document.images].filter((one) => one.src.includes('/stored/') && one.naturalWidth > 0 &&
        Math.max(one.naturalWidth, one.naturalHeight) <= 1024).length === ${count}`,
    );
  const attach = async () => {
    await press('Attach');
    await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
  };
  await page.context().grantPermissions(['camera', 'microphone']);
  await start(await control.newAccount());

  await goTo('Flow__Selectors/CameraRoll', { ...asID, title: 'Upload ID Back' });
  await page.locator('video').waitFor();
  await press('Camera');
  await page.getByRole('button', { name: 'Take photo', disabled: false }).waitFor();
  await picture('1-camera');
  await press('Take photo');
  await page.getByRole('img', { name: 'Chosen picture' }).waitFor();
  await picture('2-preview');
  await attach();

  await goTo('Flow__Selectors/MediaChooser', asID);
  await page.getByRole('button', { name: 'Photos' }).waitFor();
  await picture('3-sources');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('Photos')]);
  await chooser.setFiles(`${import.meta.dirname}/../../assets/icon.png`);
  await attach();

  await goTo('Flow__Selectors/CameraRoll', { ...asID, title: 'Upload ID Back' });
  await hasPictures(2);
  await picture('4-roll');
}
