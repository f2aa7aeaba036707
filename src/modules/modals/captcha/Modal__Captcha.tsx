import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';

import { ModalButtons } from '../ModalButtons';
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
        <ModalPanel>
          <Text role="alert" xClass={['Body1', 'textCenter']}>
            An error has occurred, please try again.
          </Text>
          <ModalButtons>
            <Button xClass="btn004Unselected" title="Cancel" onPress={cancel} />
            <Button xClass="btn004Blue" title="Retry" onPress={retry} />
          </ModalButtons>
        </ModalPanel>
      </ModalWrapper>
    );
  }
  // A second touch on the challenge lands here, once the loader has taken its place, and must not give up the answer.
  return (
    <ModalWrapper
      label="Captcha"
      containerProps={styles.whole}
      goBack={cancel}
      disableBackgroundExit={state === 'answered'}
    >
      <ActivityLoaderScreen />
      {state === 'challenge' && (
        <View style={StyleSheet.absoluteFill}>
          <CaptchaPage siteKey={route.params.params?.siteKey} onOutcome={settle} />
        </View>
      )}
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({ whole: { width: '100%', height: '100%' } });
