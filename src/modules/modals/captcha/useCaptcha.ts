import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';

import { useStillOpen } from '@/core/hooks/useStillOpen';
import { returnTo } from '@/core/navigation/returnTo';
import { AccountValidate } from '@/modules/accounts/service';

import type { CaptchaOutcome } from './CaptchaPage';
import { CAPTCHA_CANCEL, type CaptchaAnswer, type CaptchaParams } from './types';

/** Where the challenge stands, and how it ends for the screen that asked for it. */
export function useCaptcha({ prevRoute, params }: CaptchaParams) {
  const navigation = useNavigation();
  const isStillOpen = useStillOpen();
  const [state, setState] = useState<'challenge' | 'error' | 'answered'>('challenge');
  // Only the first outcome of each challenge counts, and only one answer goes back.
  const isSettled = useRef(false);

  const answer = (result: CaptchaAnswer) => {
    isSettled.current = true;
    setState('answered');
    if (!returnTo(prevRoute, { ...params, ...result })) navigation.goBack();
  };
  const cancel = () => answer({ code: null, action: CAPTCHA_CANCEL });

  const exchange = async (token: string) => {
    // The loader takes the challenge's place.
    setState('answered');
    try {
      const code = params?.skipValidate ? token : await AccountValidate(token);
      if (!isStillOpen()) return;
      // To answer would close a call that has come over it.
      if (navigation.isFocused()) answer({ code });
      else setState('error');
    } catch {
      setState('error');
    }
  };

  const settle = ({ kind, token }: CaptchaOutcome) => {
    if (isSettled.current) return;
    isSettled.current = true;
    if (kind === 'cancel') cancel();
    else if (kind === 'token' && token) void exchange(token);
    else setState('error');
  };
  const retry = () => {
    isSettled.current = false;
    setState('challenge');
  };
  return { state, settle, retry, cancel };
}
