import { StyleSheet, View } from 'react-native';

import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';

import { CaptchaPage } from './CaptchaPage';
import { CaptchaProblem } from './CaptchaProblem';
import type { CaptchaParams } from './types';
import { useCaptcha } from './useCaptcha';

type Props = ScreenProps<CaptchaParams>;

/** Puts the challenge before somebody, and gives its code to the screen that asked. */
export function Modal__Captcha({ route }: Props) {
  const { state, settle, retry, cancel } = useCaptcha(route.params);
  useBackKey(cancel);

  if (state === 'error') {
    return (
      <ModalWrapper goBack={cancel}>
        <CaptchaProblem onRetry={retry} onCancel={cancel} />
      </ModalWrapper>
    );
  }
  return (
    <ModalWrapper containerProps={styles.whole} goBack={cancel}>
      <ActivityLoaderScreen />
      {state === 'challenge' && (
        <View style={StyleSheet.absoluteFill}>
          <CaptchaPage siteKey={route.params.params?.siteKey} onOutcome={settle} />
        </View>
      )}
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  whole: { width: '100%', height: '100%' },
});
