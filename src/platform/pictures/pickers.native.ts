import type { ImagePickerResult } from 'expo-image-picker';

import type { PickedFile } from './pickers.types';
import { toJpeg } from './pictureConversion';

/** A picture from the gallery, as a JPEG with no side longer than this. Nothing where the person gave up. */
export async function pickPhoto(longestSide: number) {
  const { launchImageLibraryAsync } = await import('expo-image-picker');
  return asPhoto(await launchImageLibraryAsync({ mediaTypes: 'images' }), longestSide);
}

/** Any number of them. Those that can't be read are left out. */
export async function pickPhotos(longestSide: number, onUnreadable: (failure: unknown) => void): Promise<PickedFile[]> {
  const { launchImageLibraryAsync } = await import('expo-image-picker');
  const { assets } = await launchImageLibraryAsync({ mediaTypes: 'images', allowsMultipleSelection: true });
  const photos: PickedFile[] = [];
  // One after the other: a cheap phone has little memory.
  for (const { uri } of assets ?? []) {
    const photo = await scaled(uri, longestSide).catch(onUnreadable);
    if (photo) photos.push(photo);
  }
  return photos;
}

/** One from the camera. */
export async function takePhoto(longestSide: number) {
  const { launchCameraAsync } = await import('expo-image-picker');
  return asPhoto(await launchCameraAsync({ mediaTypes: 'images' }), longestSide);
}

/** A file of any kind, as it is. */
export async function pickDocument(): Promise<PickedFile | undefined> {
  const { getDocumentAsync } = await import('expo-document-picker');
  const [picked] = (await getDocumentAsync({ copyToCacheDirectory: true })).assets ?? [];
  if (!picked) return;
  const { uri, name, mimeType: type, size } = picked;
  if (type && size) return { uri, name, type, size };
  const stored = await fileAt(uri);
  return { uri, name, type: type || stored.type, size: size || stored.size };
}

async function asPhoto({ assets }: ImagePickerResult, longestSide: number): Promise<PickedFile | undefined> {
  return assets?.[0] && scaled(assets[0].uri, longestSide);
}

async function scaled(uri: string, longestSide: number): Promise<PickedFile> {
  const photo = await toJpeg(uri, longestSide);
  return { ...photo, type: 'image/jpeg', size: (await fileAt(photo.uri)).size };
}

async function fileAt(uri: string) {
  const { File } = await import('expo-file-system');
  const file = new File(uri);
  if (!file.exists) throw new Error('The picked file cannot be read');
  return file;
}
