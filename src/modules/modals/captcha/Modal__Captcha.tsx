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

/** Shows a captcha. After the patient has solved the captcha, returns a code to the screen that opened this modal. */
export function Modal__Captcha({ route }: Props) {
  const { status, handleOutcome, retry, cancel } = useCaptcha(route.params);
  useBackKey(cancel);

  if (status === 'error') {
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
  return (
    <ModalWrapper
      label="Captcha"
      containerProps={styles.fullScreen}
      goBack={cancel}
      // Ignore the second press of a double press. The first one closes the captcha, so the second hits the background.
      disableBackgroundExit={status === 'finished'}
    >
      <ActivityLoaderScreen />
      {status === 'challenge' && (
        <View style={StyleSheet.absoluteFill}>
          <CaptchaPage siteKey={route.params.params?.siteKey} onOutcome={handleOutcome} />
        </View>
      )}
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({ fullScreen: { width: '100%', height: '100%' } });
