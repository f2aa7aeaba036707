import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { type CaptchaOutcome, CaptchaPage } from '@/modules/modals/captcha/CaptchaPage';
import { AccountValidate } from '@/modules/modals/captcha/service';
import { CAPTCHA_CANCEL, type CaptchaResult } from '@/modules/modals/captcha/types';

type Params = { siteKey?: string; skipValidate?: boolean };

/** The challenge within a screen. It answers by the option `callback`, and not at all once it is dismissed. */
function Modal__Captcha({ modal }: ModalContentProps<Params>) {
  const [state, setState] = useState<'challenge' | 'error' | 'answered'>('challenge');
  const isSettled = useRef(false);
  const answer = (result: CaptchaResult) => {
    if (!modal.getStack().some(({ options }) => options.callback === modal.options.callback)) return;
    modal.options.callback?.(result);
    modal.close();
  };
  const settle = async ({ kind, token }: CaptchaOutcome) => {
    if (isSettled.current) return;
    isSettled.current = true;
    setState('answered');
    if (kind === 'cancel') return answer({ code: null, action: CAPTCHA_CANCEL });
    const code =
      kind === 'token' && token && (modal.params.skipValidate ? token : await AccountValidate(token).catch(() => ''));
    if (code) answer({ code });
    else setState('error');
  };
  const retry = () => {
    isSettled.current = false;
    setState('challenge');
  };

  if (state === 'error') {
    return (
      <View style={styles.error}>
        <Text role="alert" xClass={['white', 'textCenter']}>
          An error has occurred, please try again.
        </Text>
        <Button xClass="btn004Blue" title="Retry" onPress={retry} />
      </View>
    );
  }
  return (
    <View style={styles.panel}>
      <ActivityLoaderScreen />
      {state === 'challenge' && (
        <View style={StyleSheet.absoluteFill}>
          <CaptchaPage siteKey={modal.params.siteKey} onOutcome={settle} />
        </View>
      )}
    </View>
  );
}

export const captchaModal: ModalSettings<Params> = { name: 'Captcha', label: 'Captcha', component: Modal__Captcha };

const styles = StyleSheet.create({
  error: { alignItems: 'center', gap: 10 },
  // High enough for a challenge with pictures.
  panel: {
    width: '100%',
    height: '75%',
    minHeight: 100,
    overflow: 'hidden',
    borderRadius: 10,
    backgroundColor: 'white',
  },
});
