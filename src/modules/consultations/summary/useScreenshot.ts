import { useRoute } from '@react-navigation/native';
import type { RefObject } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { navigationRef } from '@/core/navigation/references';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { showMessage } from '@/core/snackbar/showMessage';
import { nextFrame } from '@/core/waits';
import { saveToAlbum } from '@/platform/files/saveFile';
import { SavePermissionDenied, SavePermissionUnavailable } from '@/platform/files/types';
import { captureView } from '@/platform/sharing/screenshot';
import { Language } from '@/texts/Language';

/** Saves a picture of a view, as it looks while `isCapturing`, and tells the snackbar host `target` how it went. */
export function useScreenshot(view: RefObject<unknown>, target: string) {
  const route = useRoute();
  const tell = (type: string, message: string) => showMessage({ type, message, target });

  const [takeScreenshot, isCapturing] = useAsyncAction(async () => {
    await nextFrame();
    try {
      await saveToAlbum(await captureView(view.current), `consultation-${Date.now()}.png`);
      tell('success', Language.get('txt295'));
    } catch (failure) {
      if (failure instanceof SavePermissionUnavailable) {
        const subtitle = Language.get('txt654');
        if (await waitForFocus(route))
          navigationRef.navigate('Modal__GenericSimpleAlertModal', { __modifierKey: 'ScreenshotError', subtitle });
        return;
      }
      tell(
        'error',
        failure instanceof SavePermissionDenied ? 'User rejected permissions' : 'Unable to save to camera roll',
      );
    }
  });
  return { takeScreenshot, isCapturing };
}
