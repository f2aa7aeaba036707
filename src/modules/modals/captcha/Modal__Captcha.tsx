import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';

import { CaptchaPage } from './CaptchaPage';
import type { CaptchaParams } from './types';
import { useCaptcha } from './useCaptcha';

type Props = ScreenProps<CaptchaParams>;

/** Puts the challenge before somebody, and gives its code to the screen that asked. */
export function Modal__Captcha({ route }: Props) {
  const { state, settle, retry, cancel } = useCaptcha(route.params);
  useBackKey(cancel);

  return (
    <ModalWrapper containerProps={styles.whole} goBack={cancel}>
      {state === 'error' ? (
        <View style={styles.error}>
          <Text role="alert" xClass="whiteColor">
            An error has occurred, please try again.
          </Text>
          <Text xClass={['Body3', 'white']}>Are you connected to the internet?</Text>
          <Button title="Retry" onPress={retry} />
        </View>
      ) : (
        <>
          <ActivityLoaderScreen />
          {state === 'challenge' && (
            <View style={StyleSheet.absoluteFill}>
              <CaptchaPage siteKey={route.params.params?.siteKey} onOutcome={settle} />
            </View>
          )}
        </>
      )}
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  // Dims the screen behind once more: there is no panel under these words.
  whole: { width: '100%', height: '100%', backgroundColor: Theme.Colors.brand.scrim },
  error: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10, pointerEvents: 'box-none' },
});
