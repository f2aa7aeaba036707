import { useNavigation, useRoute } from '@react-navigation/native';
import { type ComponentRef, useRef } from 'react';
import type { View } from 'react-native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { snackBar_lang } from '@/core/snackbar/messages';
import { showError, showMessage } from '@/core/snackbar/showMessage';
import { nextFrame, wait } from '@/core/waits';
import { saveToAlbum } from '@/platform/files/saveFile';
import { SavePermissionDenied, SavePermissionUnavailable } from '@/platform/files/types';
import { captureView } from '@/platform/sharing/screenshot';
import { Language } from '@/texts/Language';

/** Saves the view that takes `frame` among the photos, as it looks while `isSaving`, which lasts `linger` ms longer. */
export function useSavePicture({ storeError = snackBar_lang.save_screenShotError.message, linger = 0 } = {}) {
  const navigation = useNavigation();
  const route = useRoute();
  const frame = useRef<ComponentRef<typeof View>>(null);

  async function save() {
    const picture = await captureView(frame.current).catch(() => {});
    if (!picture) return showMessage(snackBar_lang.save_screenShotError);
    try {
      await saveToAlbum(picture, `booking-${Date.now()}.png`);
      showMessage(snackBar_lang.save_screenShotSuccess);
    } catch (failure) {
      if (!(failure instanceof SavePermissionUnavailable))
        showError(
          failure instanceof SavePermissionDenied ? `User rejected permissions [${failure.message}]` : storeError,
        );
      else if (await waitForFocus(route))
        navigation.navigate('Modal__GenericSimpleAlertModal', {
          __modifierKey: 'ScreenshotError',
          subtitle: Language.get('txt609'),
        });
    }
  }

  const [saveScreenshot, isSaving] = useAsyncAction(async () => {
    await nextFrame();
    await save();
    if (linger) await wait(linger);
  });
  return { frame, saveScreenshot, isSaving };
}
