import { useNavigation, useRoute } from '@react-navigation/native';
import { type ComponentRef, useRef } from 'react';
import type { View } from 'react-native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { snackBar_lang } from '@/core/snackbar/messages';
import { showError, showMessage } from '@/core/snackbar/showMessage';
import { nextFrame, wait } from '@/core/waits';
import { saveToAlbum } from '@/platform/files/saveFile';
import { SavePermissionDenied, SavePermissionRequestFailed } from '@/platform/files/types';
import { captureView } from '@/platform/sharing/screenshot';
import { Language } from '@/texts/Language';

type Options = {
  errorMessage?: string;
  /** How long `isSaving` stays true after the picture was saved. */
  extraSavingMs?: number;
};

/** Saves the view as a picture. To leave out a part of the view, hide this part while `isSaving` is true. */
export function useSaveScreenshot({
  errorMessage = snackBar_lang.save_screenShotError.message,
  extraSavingMs = 0,
}: Options = {}) {
  const navigation = useNavigation();
  const route = useRoute();
  const viewRef = useRef<ComponentRef<typeof View>>(null);

  async function savePicture() {
    const picture = await captureView(viewRef.current).catch(() => {});
    if (!picture) return showMessage(snackBar_lang.save_screenShotError);
    try {
      await saveToAlbum(picture, `booking-${Date.now()}.png`);
      showMessage(snackBar_lang.save_screenShotSuccess);
    } catch (error) {
      await handleError(error);
    }
  }

  async function handleError(error: unknown) {
    if (error instanceof SavePermissionDenied) {
      return showError(`User rejected permissions [${error.message}]`);
    }
    if (!(error instanceof SavePermissionRequestFailed)) return showError(errorMessage);
    const isScreenOpen = await waitUntilFocusedOrClosed(route);
    if (!isScreenOpen) return;
    navigation.navigate('Modal__GenericSimpleAlertModal', {
      __modifierKey: 'ScreenshotError',
      subtitle: Language.get('txt609'),
    });
  }

  const [saveScreenshot, isSaving] = useAsyncAction(async () => {
    // Wait until the parts that depend on `isSaving` are hidden.
    await nextFrame();
    await savePicture();
    if (extraSavingMs) await wait(extraSavingMs);
  });
  return { viewRef, saveScreenshot, isSaving };
}
