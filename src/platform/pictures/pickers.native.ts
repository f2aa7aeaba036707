import type { ImagePickerResult } from 'expo-image-picker';

import type { PickedFile } from './pickers.types';
import { toJpeg } from './pictureConversion';

/**
 * Lets the user pick a picture. Returns it as a JPEG whose sides have at most `longestSide` pixels, or undefined if the
 * user cancels.
 */
export async function pickPhoto(longestSide: number): Promise<PickedFile | undefined> {
  const { launchImageLibraryAsync } = await import('expo-image-picker');
  const result = await launchImageLibraryAsync({ mediaTypes: 'images' });
  return convertPickedPicture(result, longestSide);
}

/** Lets the user pick several pictures. Skips unreadable pictures, and calls `onUnreadable` for each of them. */
export async function pickPhotos(longestSide: number, onUnreadable: (error: unknown) => void): Promise<PickedFile[]> {
  const { launchImageLibraryAsync } = await import('expo-image-picker');
  const { assets } = await launchImageLibraryAsync({ mediaTypes: 'images', allowsMultipleSelection: true });
  const photos: PickedFile[] = [];
  // Convert only one picture at a time, because cheap phones have little memory.
  for (const { uri } of assets ?? []) {
    try {
      photos.push(await convertPicture(uri, longestSide));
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
  const { launchCameraAsync } = await import('expo-image-picker');
  const result = await launchCameraAsync({ mediaTypes: 'images' });
  return convertPickedPicture(result, longestSide);
}

/** Lets the user pick a file of any type. Returns undefined if the user cancels. */
export async function pickDocument(): Promise<PickedFile | undefined> {
  const { getDocumentAsync } = await import('expo-document-picker');
  const { assets } = await getDocumentAsync({ copyToCacheDirectory: true });
  const document = assets?.[0];
  if (!document) return;
  const { uri, name, mimeType, size } = document;
  // The picker doesn't always know the type and the size.
  if (mimeType && size) return { uri, name, type: mimeType, size };
  const file = await openPickedFile(uri);
  return { uri, name, type: mimeType || file.type, size: size || file.size };
}

async function convertPickedPicture(result: ImagePickerResult, longestSide: number): Promise<PickedFile | undefined> {
  const picture = result.assets?.[0];
  return picture && convertPicture(picture.uri, longestSide);
}

async function convertPicture(uri: string, longestSide: number): Promise<PickedFile> {
  const jpeg = await toJpeg(uri, longestSide);
  const { size } = await openPickedFile(jpeg.uri);
  return { ...jpeg, type: 'image/jpeg', size };
}

async function openPickedFile(uri: string) {
  const { File } = await import('expo-file-system');
  const file = new File(uri);
  if (!file.exists) throw new Error('The picked file cannot be read');
  return file;
}
