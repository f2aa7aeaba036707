import { useRoute } from '@react-navigation/native';
import type { RefObject } from 'react';

import { useOnePress } from '@/core/hooks/useOnePress';
import { navigationRef } from '@/core/navigation/references';
import { whenInFront } from '@/core/navigation/whenInFront';
import { showMessage } from '@/core/snackbar/tell';
import { nextFrame } from '@/core/waits';
import { saveToAlbum } from '@/platform/files/keep';
import { SavingNotAsked, SavingRefused } from '@/platform/files/types';
import { captureView } from '@/platform/sharing/screenshot';
import { Language } from '@/texts/Language';

/** Saves a picture of a view, as it looks while `isCapturing`, and tells the snackbar host `target` how it went. */
export function useScreenshot(view: RefObject<unknown>, target: string) {
  const route = useRoute();
  const tell = (type: string, message: string) => showMessage({ type, message, target });

  const [takeScreenshot, isCapturing] = useOnePress(async () => {
    await nextFrame();
    try {
      await saveToAlbum(await captureView(view.current), `consultation-${Date.now()}.png`);
      tell('success', Language.get('txt295'));
    } catch (failure) {
      if (failure instanceof SavingNotAsked) {
        const subtitle = Language.get('txt654');
        if (await whenInFront(route))
          navigationRef.navigate('Modal__GenericSimpleAlertModal', { __modifierKey: 'ScreenshotError', subtitle });
        return;
      }
      tell('error', failure instanceof SavingRefused ? 'User rejected permissions' : 'Unable to save to camera roll');
    }
  });
  return { takeScreenshot, isCapturing };
}
