/*
 * Captures a view as an image file and puts it in the phone's photo library, asking for the
 * storage permission first on older Android versions.
 */
import { PermissionsAndroid, Platform } from 'react-native';

import type { ScreenshotOutcome } from './screenshot.types';

/** Saves a picture of a view among the phone's photos; on Android in this album. */
export async function saveScreenshot(view: unknown, album: string): Promise<ScreenshotOutcome> {
  if (Platform.OS === 'android' && Platform.Version < 33) {
    const answer = await PermissionsAndroid.request('android.permission.WRITE_EXTERNAL_STORAGE').catch(() => undefined);
    // `answer` is undefined only if the request itself failed. 'denied' and 'never_ask_again' both
    // count as a refusal.
    if (answer !== 'granted') return answer ? 'refused' : 'unavailable';
  }
  const { captureRef } = await import('react-native-view-shot');
  const photos = await import('expo-media-library/legacy');
  const file = await captureRef(view as number);
  if (Platform.OS !== 'android') {
    await photos.saveToLibraryAsync(file);
    return 'saved';
  }
  // A failed lookup is treated like a missing album. A new album is created with the picture
  // already in it.
  const known = await photos.getAlbumAsync(album).catch(() => null);
  if (known) await photos.createAssetAsync(file, known);
  else await photos.createAlbumAsync(album, undefined, false, file);
  return 'saved';
}
