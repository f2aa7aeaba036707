import { useRef, useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useTimeout } from '@/core/hooks/timers';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { retryOnce } from '@/core/reading/retry';
import { getNetworkErrorMessage } from '@/core/requests/getNetworkErrorMessage';
import { isOutage } from '@/core/requests/RequestFailure';
import { isTestAccount } from '@/core/requests/testAccount';
import { showError, showMessage } from '@/core/snackbar/showMessage';
import {
  codeLength,
  ResendDefaultMessages,
  SnackbarID,
  unknownErrorString,
  VerifyDefaultMessages,
} from '@/modules/accounts/components/code/constants';
import type { OTPRef } from '@/modules/accounts/components/code/OTP';
import { RESULT_RESEND, RESULT_VERIFY } from '@/modules/accounts/constants';
import { AccountResendTypeRequest } from '@/modules/accounts/resendCode';
import { AccountVerifyAccess, requiresCaptcha } from '@/modules/accounts/service';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { getFormMobileNumber, subFormOf } from '../answers';
import type { BookingItemProps } from '../types';
import { type CodeKind, type Guarded, problemWith, sendCode, verifyTokenOf } from './sendCode';

const START_PAUSE = 400;

/** Which kind of code is on its way, or why none is. Who closes the captcha knows the reason. */
type Standing = { stage: CodeKind | 'starting' | 'failed'; problem?: Problem };

const spent = 'This code may have been used already. Please ask for a new one.';

/** Proves that the patient holds the booking's mobile number, and then lets the form go on. */
export function useNumberCheck({ item, formData, sharedData, setValue, targetData }: BookingItemProps<'otp'>) {
  const { formConfiguration, triggerShowLoading, onPressPrimary, onPressSecondary } = sharedData;
  const mobilenumber = getFormMobileNumber(formConfiguration, formData);
  const write = setValue(targetData, item.id);
  const getCaptchaCode = useCaptchaCode();
  const isMounted = useIsMounted();

  const [{ stage, problem }, setStanding] = useState<Standing>({ stage: 'starting' });
  const [typed, setTyped] = useState<{ code: string; errorMessage?: string }>({ code: '' });
  const entry = useRef<OTPRef>(null);
  const captchatoken = useRef('');
  const askedAgainFor = useRef(new Set<string>());
  /** The code whose check got no answer: it may have been good, and used up. */
  const unanswered = useRef('');
  const kind = stage === 'register' ? stage : 'login';

  async function passCaptcha(action: string) {
    const code = isMounted() && (await getCaptchaCode({ action }));
    if (code) captchatoken.current = code;
    return Boolean(code);
  }

  const guarded: Guarded = (action, send) =>
    send(captchatoken.current).catch(async (refusal) => {
      if (!requiresCaptcha(refusal) || askedAgainFor.current.has(action)) throw refusal;
      askedAgainFor.current.add(action);
      if (!(await passCaptcha(action))) throw refusal;
      return send(captchatoken.current);
    });

  const backToEntry = () => triggerShowLoading(false, () => entry.current?.focus());

  function goOn() {
    write(mobilenumber, { numberTokenMap: { ...item.numberTokenMap, [mobilenumber]: true } });
    triggerShowLoading(false, onPressPrimary);
  }

  async function askForCode(): Promise<Standing> {
    if (!(await passCaptcha('booking_flow'))) return { stage: 'failed' };
    return sendCode(mobilenumber, subFormOf(formData.patientProfile), guarded).then(
      (stage) => ({ stage }),
      (failure) => ({ stage: 'failed', problem: problemWith(failure) }),
    );
  }

  async function start() {
    if (!mobilenumber || isTestAccount(mobilenumber)) {
      return triggerShowLoading(false, () => {
        showError('An unexpected error has occurred. Please try again.');
        onPressSecondary();
      });
    }
    if (item.numberTokenMap?.[mobilenumber]) return goOn();
    write(null);
    setStanding({ stage: 'starting' });
    triggerShowLoading(true);
    askedAgainFor.current.clear();
    unanswered.current = '';
    const standing = await askForCode();
    if (!isMounted()) return;
    setStanding(standing);
    backToEntry();
  }
  useTimeout(START_PAUSE, start);

  const [submit] = useAsyncAction(async (code: string) => {
    triggerShowLoading(true, () => entry.current?.blur());
    const check = () =>
      AccountVerifyAccess(kind, code, verifyTokenOf(kind, mobilenumber).token, true).catch((failure) => {
        if (isOutage(failure)) unanswered.current = code;
        throw failure;
      });
    const errorMessage = await retryOnce(check).then(
      ({ result }) => {
        if (result === RESULT_VERIFY.SUCCESS) return;
        return code === unanswered.current ? spent : (VerifyDefaultMessages[result] ?? unknownErrorString);
      },
      (failure) => getNetworkErrorMessage(failure) || unknownErrorString,
    );
    if (!isMounted()) return;
    if (!errorMessage) return goOn();
    setTyped({ code: '', errorMessage });
    if (errorMessage === spent) entry.current?.removeTimer();
    backToEntry();
  });

  async function sendAnother(): Promise<void> {
    const say = (type: string, message?: string) => isMounted() && showMessage({ type, message, target: SnackbarID });
    try {
      const body = { captchatoken: captchatoken.current, agent: 'mobile', mobilenumber } as const;
      const { result } = await AccountResendTypeRequest(kind, body, verifyTokenOf(kind, mobilenumber).name);
      if (result === RESULT_RESEND.SUCCESS) entry.current?.createTimer();
      say(result === RESULT_RESEND.SUCCESS ? 'success' : 'error', ResendDefaultMessages[result] ?? unknownErrorString);
    } catch (failure) {
      if (!requiresCaptcha(failure)) say('error', getNetworkErrorMessage(failure) || 'Unable to resend OTP');
      else if (await passCaptcha('resend_booking_flow')) return sendAnother();
    }
  }
  // By now the number may have an account, which gets its codes in another way.
  const [resend, isResending] = useAsyncAction(() => (unanswered.current ? start() : sendAnother()));

  function typeCode(code: string) {
    setTyped({ code });
    if (code.length === codeLength) void submit(code);
  }

  return { stage, problem, mobilenumber, entry, ...typed, typeCode, retry: start, resend, isResending };
}
