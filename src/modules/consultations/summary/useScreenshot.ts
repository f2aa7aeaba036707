import { useNavigation } from '@react-navigation/native';
import type { RefObject } from 'react';

import { useOnePress } from '@/core/hooks/useOnePress';
import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';
import { saveScreenshot } from '@/platform/screenshot';
import { Language } from '@/texts/Language';

const album = 'Tessa Line';

const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve));

/** Saves a picture of a view, as it looks while `isCapturing`, and tells the snackbar host `target` how it went. */
export function useScreenshot(view: RefObject<unknown>, target: string) {
  const navigation = useNavigation();
  const tell = (type: string, message: string) => SnackbarContextProvider.show({ type, message, target });

  const [takeScreenshot, isCapturing] = useOnePress(async () => {
    await nextFrame();
    const outcome = await saveScreenshot(view.current, album).catch(() => undefined);
    if (outcome === 'saved') tell('success', Language.get('txt295'));
    else if (outcome === 'refused') tell('error', 'User rejected permissions');
    else if (!outcome) tell('error', 'Unable to save to camera roll');
    else
      navigation.navigate('Modal__GenericSimpleAlertModal', {
        __modifierKey: 'ScreenshotError',
        subtitle: Language.get('txt654'),
      });
  });
  return { takeScreenshot, isCapturing };
}
