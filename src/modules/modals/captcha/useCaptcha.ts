import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';

import { returnTo } from '@/core/navigation/returnTo';

import type { CaptchaOutcome } from './CaptchaPage';
import { AccountValidate } from './service';
import { CAPTCHA_CANCEL, type CaptchaParams, type CaptchaResult } from './types';

/** Where the challenge stands, and how it ends for the screen that asked for it. */
export function useCaptcha({ prevRoute, params }: CaptchaParams) {
  const navigation = useNavigation();
  const [state, setState] = useState<'challenge' | 'error' | 'answered'>('challenge');
  // Only the first outcome of each challenge counts.
  const isSettled = useRef(false);
  // Only one answer goes back, and nothing comes after it, not even while the modal fades away.
  const isOver = useRef(false);

  const answer = (result: CaptchaResult) => {
    if (isOver.current) return;
    isOver.current = true;
    setState('answered');
    if (!returnTo(prevRoute, { ...params, ...result })) navigation.goBack();
  };
  const cancel = () => answer({ code: null, action: CAPTCHA_CANCEL });

  const fail = () => {
    if (!isOver.current) setState('error');
  };

  const exchange = async (token: string) => {
    // The loader takes the challenge's place.
    setState('answered');
    try {
      const code = params?.skipValidate ? token : await AccountValidate(token);
      // To answer would close a call that has come over it.
      if (navigation.isFocused()) answer({ code });
      else fail();
    } catch {
      fail();
    }
  };

  const settle = ({ kind, token }: CaptchaOutcome) => {
    if (isSettled.current || isOver.current) return;
    isSettled.current = true;
    if (kind === 'cancel') cancel();
    else if (kind === 'token' && token) void exchange(token);
    else fail();
  };
  const retry = () => {
    if (isOver.current) return;
    isSettled.current = false;
    setState('challenge');
  };
  return { state, settle, retry, cancel };
}
