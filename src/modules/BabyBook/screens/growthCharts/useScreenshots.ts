import { type ComponentRef, useRef } from 'react';
import { Platform, type View } from 'react-native';

import { snackBar_lang } from '@/core/snackbar/messages';
import { showMessage } from '@/core/snackbar/showMessage';
import { requestPermission } from '@/platform/device/permissions';
import { saveToAlbum } from '@/platform/files/saveFile';
import { SavePermissionDenied, SavePermissionUnavailable } from '@/platform/files/types';
import { captureView } from '@/platform/sharing/screenshot';
import { sharePicture } from '@/platform/sharing/share';

const { save_cameraRollError, save_screenShotError, save_screenShotSuccess } = snackBar_lang;
const refused = { type: 'error', message: 'Please accept storage permissions.' };
const notShared = { type: 'error', message: 'An unexpected error occurred when trying to share your screenshot.' };

const fileName = () => `growth-chart-${Date.now()}.png`;

const hasAndroidPermission = async () => Platform.OS === 'ios' || (await requestPermission('photos')) === 'granted';

/** Makes a picture of the view that takes `viewShotRef`. */
export function useScreenshots() {
  const viewShotRef = useRef<ComponentRef<typeof View>>(null);

  async function save() {
    if (!(await hasAndroidPermission())) return refused;
    if (!viewShotRef.current) return;
    try {
      await saveToAlbum(await captureView(viewShotRef.current), fileName());
      return save_screenShotSuccess;
    } catch (failure) {
      if (failure instanceof SavePermissionUnavailable) return save_cameraRollError;
      return failure instanceof SavePermissionDenied ? refused : save_screenShotError;
    }
  }

  async function saveScreenshot() {
    const outcome = await save().catch(() => save_cameraRollError);
    if (outcome) showMessage(outcome);
  }

  async function shareScreenshot() {
    const picture = await captureView(viewShotRef.current).catch(() => {});
    if (!picture) return showMessage(save_screenShotError);
    await sharePicture(picture, fileName()).catch(() => showMessage(notShared));
  }

  return { viewShotRef, saveScreenshot, shareScreenshot };
}
