import { type ComponentRef, useRef } from 'react';
import { Platform, type View } from 'react-native';

import { snackBar_lang } from '@/core/snackbar/messages';
import { showMessage } from '@/core/snackbar/showMessage';
import { requestPermission } from '@/platform/device/permissions';
import { saveToAlbum } from '@/platform/files/saveFile';
import { SavePermissionDenied, SavePermissionRequestFailed } from '@/platform/files/types';
import { captureView } from '@/platform/sharing/screenshot';
import { sharePicture } from '@/platform/sharing/share';

const { save_cameraRollError, save_screenShotError, save_screenShotSuccess } = snackBar_lang;
const permissionError = { type: 'error', message: 'Please accept storage permissions.' };
const shareError = { type: 'error', message: 'An unexpected error occurred when trying to share your screenshot.' };

const createFileName = () => `growth-chart-${Date.now()}.png`;

/**
 * Requests the permission to save a picture, and returns whether the user has granted it. Always returns true on iOS,
 * because `saveToAlbum` requests the permission there.
 */
const requestPhotoPermission = async () => Platform.OS === 'ios' || (await requestPermission('photos')) === 'granted';

/** Saves or shares a picture of the view that has `viewShotRef` as its ref. */
export function useScreenshots() {
  const viewShotRef = useRef<ComponentRef<typeof View>>(null);

  /** Returns the message to show, or nothing if the view is no longer rendered. */
  async function savePicture() {
    if (!(await requestPhotoPermission())) return permissionError;
    if (!viewShotRef.current) return;
    try {
      const picture = await captureView(viewShotRef.current);
      await saveToAlbum(picture, createFileName());
      return save_screenShotSuccess;
    } catch (error) {
      if (error instanceof SavePermissionRequestFailed) return save_cameraRollError;
      return error instanceof SavePermissionDenied ? permissionError : save_screenShotError;
    }
  }

  async function saveScreenshot() {
    const message = await savePicture().catch(() => save_cameraRollError);
    if (message) showMessage(message);
  }

  async function shareScreenshot() {
    const picture = await captureView(viewShotRef.current).catch(() => undefined);
    if (!picture) {
      showMessage(save_screenShotError);
      return;
    }
    await sharePicture(picture, createFileName()).catch(() => showMessage(shareError));
  }

  return { viewShotRef, saveScreenshot, shareScreenshot };
}
