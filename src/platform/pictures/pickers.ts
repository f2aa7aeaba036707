import { openCameraWindow } from './cameraWindow';
import type { PickedFile } from './pickers.types';
import { toJpeg } from './pictureConversion';

/**
 * Lets the user pick a picture. Returns it as a JPEG whose sides have at most `longestSide` pixels, or undefined if the
 * user cancels.
 */
export async function pickPhoto(longestSide: number): Promise<PickedFile | undefined> {
  const [picture] = await pickFiles({ accept: 'image/*' });
  return picture && convertPicture(picture, longestSide);
}

/** Lets the user pick several pictures. Skips unreadable pictures, and calls `onUnreadable` for each of them. */
export async function pickPhotos(longestSide: number, onUnreadable: (error: unknown) => void): Promise<PickedFile[]> {
  const photos: PickedFile[] = [];
  // Convert only one picture at a time, to save memory.
  for (const picture of await pickFiles({ accept: 'image/*', multiple: true })) {
    try {
      photos.push(await convertPicture(picture, longestSide));
    } catch (error) {
      onUnreadable(error);
    }
  }
  return photos;
}

/**
 * Lets the user take a photo with the camera. Returns it as a JPEG whose sides have at most `longestSide` pixels, or
 * undefined if the user cancels.
 */
export async function takePhoto(longestSide: number): Promise<PickedFile | undefined> {
  const picture = await openCameraWindow();
  return picture && convertPicture(picture, longestSide);
}

/** Lets the user pick a file of any type. Returns it unchanged, or undefined if the user cancels. */
export async function pickDocument(): Promise<PickedFile | undefined> {
  const [file] = await pickFiles({ accept: anyType });
  return file && { uri: URL.createObjectURL(file), name: file.name, type: file.type, size: file.size };
}

async function convertPicture(picture: Blob, longestSide: number): Promise<PickedFile> {
  const originalURL = URL.createObjectURL(picture);
  const jpeg = await toJpeg(originalURL, longestSide).finally(() => URL.revokeObjectURL(originalURL));
  const response = await fetch(jpeg.uri);
  const { size } = await response.blob();
  return { ...jpeg, type: 'image/jpeg', size };
}

/** An `accept` attribute without a value allows all types. */
const anyType = '';

function pickFiles({ accept, multiple = false }: { accept: string; multiple?: boolean }): Promise<File[]> {
  // Browsers open a file picker only right after a press. Without a picker, the promise would never settle.
  if (navigator.userActivation?.isActive === false) return Promise.resolve([]);
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple, hidden: true });
  document.body.append(input);
  return new Promise<File[]>((resolve) => {
    input.onchange = () => resolve(Array.from(input.files ?? []));
    input.oncancel = () => resolve([]);
    input.click();
  }).finally(() => input.remove());
}
