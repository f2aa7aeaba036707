import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';

import { returnTo } from '@/core/navigation/returnTo';

import type { CaptchaOutcome } from './CaptchaPage';
import { AccountValidate } from './service';
import { CAPTCHA_CANCEL, type CaptchaParams, type CaptchaResult } from './types';

/**
 * - `challenge`: the patient sees the captcha.
 * - `finished`: the patient has solved or cancelled the captcha. The modal shows a spinner until it closes.
 * - `error`: the patient can try again.
 */
type CaptchaStatus = 'challenge' | 'finished' | 'error';

/**
 * Handles the outcome of the captcha. After a solved captcha, the back end validates the token from the captcha page
 * and responds with a code. The hook returns this code to the screen that opened the captcha.
 */
export function useCaptcha({ prevRoute, params }: CaptchaParams) {
  const navigation = useNavigation();
  const [status, setStatus] = useState<CaptchaStatus>('challenge');
  /**
   * Whether the captcha page has already sent an outcome. Until the patient tries again, other outcomes are ignored.
   */
  const hasOutcomeRef = useRef(false);
  /** Whether the screen that opened the captcha has received the result. After that, errors and retries are ignored. */
  const hasReturnedRef = useRef(false);

  const returnToPreviousScreen = (result: CaptchaResult) => {
    if (hasReturnedRef.current) return;
    hasReturnedRef.current = true;
    setStatus('finished');
    const isPreviousScreenOpen = returnTo(prevRoute, { ...params, ...result });
    if (!isPreviousScreenOpen) navigation.goBack();
  };
  const cancel = () => returnToPreviousScreen({ code: null, action: CAPTCHA_CANCEL });

  const showError = () => {
    if (!hasReturnedRef.current) setStatus('error');
  };

  const returnCode = async (captchaToken: string) => {
    setStatus('finished');
    try {
      const code = params?.skipValidate ? captchaToken : await AccountValidate(captchaToken);
      // `returnToPreviousScreen` closes all screens above the previous one. If a doctor has called during the
      // validation, this would also close the call.
      if (navigation.isFocused()) returnToPreviousScreen({ code });
      else showError();
    } catch {
      showError();
    }
  };

  const handleOutcome = ({ kind, token }: CaptchaOutcome) => {
    if (hasOutcomeRef.current || hasReturnedRef.current) return;
    hasOutcomeRef.current = true;
    if (kind === 'cancel') cancel();
    else if (kind === 'token' && token) void returnCode(token);
    else showError();
  };
  const retry = () => {
    if (hasReturnedRef.current) return;
    hasOutcomeRef.current = false;
    setStatus('challenge');
  };
  return { status, handleOutcome, retry, cancel };
}
