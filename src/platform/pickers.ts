import { openCameraWindow } from './cameraWindow';
import type { PickedFile } from './pickers.types';
import { toJpeg } from './pictureConversion';

/** A picture from the gallery, as a JPEG with no side longer than this. Nothing where the person gave up. */
export const pickPhoto = async (longestSide: number) => asPhoto(await chooseFile('image/*'), longestSide);

/** The same from the camera. */
export const takePhoto = async (longestSide: number) => asPhoto(await openCameraWindow(), longestSide);

/** A file of any kind, as it is. */
export async function pickDocument(): Promise<PickedFile | undefined> {
  const file = await chooseFile('');
  return file && { uri: URL.createObjectURL(file), name: file.name, type: file.type, size: file.size };
}

async function asPhoto(picture: Blob | undefined, longestSide: number): Promise<PickedFile | undefined> {
  if (!picture) return;
  const original = URL.createObjectURL(picture);
  const photo = await toJpeg(original, longestSide).finally(() => URL.revokeObjectURL(original));
  const { size } = await (await fetch(photo.uri)).blob();
  return { ...photo, type: 'image/jpeg', size };
}

function chooseFile(accept: string): Promise<File | undefined> {
  // Long after a press a browser opens no chooser, and doesn't say so.
  if (navigator.userActivation?.isActive === false) return Promise.resolve(undefined);
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, hidden: true });
  document.body.append(input);
  return new Promise<File | undefined>((resolve) => {
    input.onchange = () => resolve(input.files?.[0]);
    input.oncancel = () => resolve(undefined);
    input.click();
  }).finally(() => input.remove());
}
