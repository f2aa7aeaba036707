import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { type CaptchaOutcome, CaptchaPage } from '@/modules/modals/captcha/CaptchaPage';
import { AccountValidate } from '@/modules/modals/captcha/service';
import { CAPTCHA_CANCEL, type CaptchaResult } from '@/modules/modals/captcha/types';

type Params = {
  siteKey?: string;
  /** Whether to return the captcha's token without sending it to the back end for validation. */
  skipValidate?: boolean;
};

/** A captcha in a modal. Calls `callback` with the result, unless the modal was closed first. */
function Modal__Captcha({ modal }: ModalContentProps<Params>) {
  const [status, setStatus] = useState<'challenge' | 'validating' | 'error'>('challenge');
  const hasOutcomeRef = useRef(false);

  const returnResult = (result: CaptchaResult) => {
    const isOpen = modal.getStack().some(({ options }) => options.callback === modal.options.callback);
    if (!isOpen) return;
    modal.options.callback?.(result);
    modal.close();
  };
  const handleOutcome = async ({ kind, token }: CaptchaOutcome) => {
    if (hasOutcomeRef.current) return;
    hasOutcomeRef.current = true;
    setStatus('validating');
    if (kind === 'cancel') return returnResult({ code: null, action: CAPTCHA_CANCEL });
    const captchaToken = kind === 'token' ? token : undefined;
    const shouldValidate = captchaToken && !modal.params.skipValidate;
    const code = shouldValidate ? await AccountValidate(captchaToken).catch(() => '') : captchaToken;
    if (code) returnResult({ code });
    else setStatus('error');
  };
  const retry = () => {
    hasOutcomeRef.current = false;
    setStatus('challenge');
  };

  if (status === 'error') {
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
      {status === 'challenge' && (
        <View style={StyleSheet.absoluteFill}>
          <CaptchaPage siteKey={modal.params.siteKey} onOutcome={handleOutcome} />
        </View>
      )}
    </View>
  );
}

export const captchaModal: ModalSettings<Params> = { name: 'Captcha', label: 'Captcha', component: Modal__Captcha };

const styles = StyleSheet.create({
  error: { alignItems: 'center', gap: 10 },
  // High enough for a captcha that contains pictures.
  panel: {
    width: '100%',
    height: '75%',
    minHeight: 100,
    overflow: 'hidden',
    borderRadius: 10,
    backgroundColor: 'white',
  },
});
