import { useRoute } from '@react-navigation/native';
import type { RefObject } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { navigationRef } from '@/core/navigation/references';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { nextFrame } from '@/core/waits';
import { saveToAlbum } from '@/platform/files/saveFile';
import { SavePermissionDenied, SavePermissionRequestFailed } from '@/platform/files/types';
import { captureView } from '@/platform/sharing/screenshot';
import { Language } from '@/texts/Language';

/** Saves a screenshot of a view. If content should only be visible in the screenshot, render it if `isCapturing`. */
export function useScreenshot(viewRef: RefObject<unknown>, snackbarId: string) {
  const route = useRoute();
  /** Suggests that the patient takes a screenshot with the phone's own function. */
  const openScreenshotAdvice = async () => {
    // Don't open the advice in front of a call.
    const isScreenOpen = await waitUntilFocusedOrClosed(route);
    if (!isScreenOpen) return;
    const alertParams = { __modifierKey: 'ScreenshotError', subtitle: Language.get('txt654') } as const;
    navigationRef.navigate('Modal__GenericSimpleAlertModal', alertParams);
  };

  const [takeScreenshot, isCapturing] = useAsyncAction(async () => {
    // Wait until the view has rendered the content for the screenshot.
    await nextFrame();
    try {
      const screenshot = await captureView(viewRef.current);
      await saveToAlbum(screenshot, `consultation-${Date.now()}.png`);
      showSuccess(Language.get('txt295'), { target: snackbarId });
    } catch (error) {
      if (error instanceof SavePermissionRequestFailed) {
        await openScreenshotAdvice();
        return;
      }
      const isPermissionDenied = error instanceof SavePermissionDenied;
      const message = isPermissionDenied ? 'User rejected permissions' : 'Unable to save to camera roll';
      showError(message, { target: snackbarId });
    }
  });
  return { takeScreenshot, isCapturing };
}
