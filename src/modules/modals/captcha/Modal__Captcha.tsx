import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';

import { CaptchaPage } from './CaptchaPage';
import { useCaptcha } from './useCaptcha';

type Props = ScreenProps<'Modal__Captcha'>;

/** Puts the challenge before somebody, and gives its code to the screen that asked. */
export function Modal__Captcha({ route }: Props) {
  const { state, settle, retry, cancel } = useCaptcha(route.params);
  useBackKey(cancel);

  if (state === 'error') {
    return (
      <ModalWrapper label="Captcha" goBack={cancel}>
        <Text role="alert" xClass={['whiteColor', 'textCenter']}>
          An error has occurred, please try again.
        </Text>
        <Button xClass="btn004Blue" title="Retry" onPress={retry} style={styles.retry} />
      </ModalWrapper>
    );
  }
  return (
    <ModalWrapper label="Captcha" containerProps={styles.whole} goBack={cancel}>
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
  retry: { marginTop: 10 },
  whole: { width: '100%', height: '100%' },
});
