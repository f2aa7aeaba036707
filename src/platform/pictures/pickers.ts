import { openCameraWindow } from './cameraWindow';
import type { PickedFile } from './pickers.types';
import { toJpeg } from './pictureConversion';

/** A picture from the gallery, as a JPEG with no side longer than this. Nothing where the person gave up. */
export const pickPhoto = async (longestSide: number) => asPhoto((await chooseFiles('image/*'))[0], longestSide);

/** Any number of them. Those that can't be read are left out. */
export async function pickPhotos(longestSide: number, onUnreadable: (failure: unknown) => void): Promise<PickedFile[]> {
  const photos: PickedFile[] = [];
  // One after the other: each is held in the memory at its full size.
  for (const picture of await chooseFiles('image/*', true)) {
    const photo = await asPhoto(picture, longestSide).catch(onUnreadable);
    if (photo) photos.push(photo);
  }
  return photos;
}

/** One from the camera. */
export const takePhoto = async (longestSide: number) => asPhoto(await openCameraWindow(), longestSide);

/** A file of any kind, as it is. */
export async function pickDocument(): Promise<PickedFile | undefined> {
  const [file] = await chooseFiles('');
  return file && { uri: URL.createObjectURL(file), name: file.name, type: file.type, size: file.size };
}

async function asPhoto(picture: Blob | undefined, longestSide: number): Promise<PickedFile | undefined> {
  if (!picture) return;
  const original = URL.createObjectURL(picture);
  const photo = await toJpeg(original, longestSide).finally(() => URL.revokeObjectURL(original));
  const { size } = await (await fetch(photo.uri)).blob();
  return { ...photo, type: 'image/jpeg', size };
}

function chooseFiles(accept: string, multiple = false): Promise<File[]> {
  // Long after a press a browser opens no chooser, and doesn't say so.
  if (navigator.userActivation?.isActive === false) return Promise.resolve([]);
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple, hidden: true });
  document.body.append(input);
  return new Promise<File[]>((resolve) => {
    input.onchange = () => resolve(Array.from(input.files ?? []));
    input.oncancel = () => resolve([]);
    input.click();
  }).finally(() => input.remove());
}
