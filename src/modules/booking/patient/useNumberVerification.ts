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

import { getFormMobileNumber, getSelectedPatientItems } from '../formData';
import type { BookingItemProps } from '../types';
import { type CodeType, getSendCodeProblem, getVerifyToken, type SendWithCaptcha, sendCode } from './sendCode';

const START_DELAY_MS = 400;

type VerificationState = {
  /** The type of the code that was sent, or why there is no code. */
  stage: CodeType | 'starting' | 'failed';
  /** Missing if the patient has closed the captcha. */
  problem?: Problem;
};

const usedCodeMessage = 'This code may have been used already. Please ask for a new one.';

/** Verifies the booking's mobile number with a code, and then opens the next page of the form. */
export function useNumberVerification(props: BookingItemProps<'otp'>) {
  const { item, formData, sharedData, setValue: createSetter, targetData } = props;
  const { formConfiguration, triggerShowLoading, onPressPrimary, onPressSecondary } = sharedData;
  const mobilenumber = getFormMobileNumber(formConfiguration, formData);
  const updateItem = createSetter(targetData, item.id);
  const getCaptchaCode = useCaptchaCode();
  const isMounted = useIsMounted();

  const [{ stage, problem }, setVerificationState] = useState<VerificationState>({ stage: 'starting' });
  const [codeInput, setCodeInput] = useState<{ code: string; errorMessage?: string }>({ code: '' });
  const codeInputRef = useRef<OTPRef>(null);
  const captchaTokenRef = useRef('');
  /** The requests that were repeated with a new captcha. Each request is repeated at most once. */
  const repeatedActionsRef = useRef(new Set<string>());
  /** A code whose verification got no response. If the back end has accepted the code, a second attempt fails. */
  const unansweredCodeRef = useRef('');
  const codeType = stage === 'register' ? 'register' : 'login';

  async function showCaptcha(action: string) {
    if (!isMounted()) return false;
    const captchaToken = await getCaptchaCode({ action });
    if (!captchaToken) return false;
    captchaTokenRef.current = captchaToken;
    return true;
  }

  const sendWithCaptcha: SendWithCaptcha = (action, sendRequest) =>
    sendRequest(captchaTokenRef.current).catch(async (rejection) => {
      if (!requiresCaptcha(rejection) || repeatedActionsRef.current.has(action)) throw rejection;
      repeatedActionsRef.current.add(action);
      const isCaptchaSolved = await showCaptcha(action);
      if (!isCaptchaSolved) throw rejection;
      return sendRequest(captchaTokenRef.current);
    });

  const hideLoadingAndFocusInput = () => triggerShowLoading(false, () => codeInputRef.current?.focus());

  function saveVerifiedNumber() {
    updateItem(mobilenumber, { numberTokenMap: { ...item.numberTokenMap, [mobilenumber]: true } });
    triggerShowLoading(false, onPressPrimary);
  }

  async function requestCode(): Promise<VerificationState> {
    const isCaptchaSolved = await showCaptcha('booking_flow');
    if (!isCaptchaSolved) return { stage: 'failed' };
    return sendCode(mobilenumber, getSelectedPatientItems(formData), sendWithCaptcha).then(
      (sentCodeType) => ({ stage: sentCodeType }),
      (failure) => ({ stage: 'failed', problem: getSendCodeProblem(failure) }),
    );
  }

  async function startVerification() {
    // The test account gets no codes, so its number can't be verified.
    if (!mobilenumber || isTestAccount(mobilenumber)) {
      return triggerShowLoading(false, () => {
        showError('An unexpected error has occurred. Please try again.');
        onPressSecondary();
      });
    }
    const isAlreadyVerified = item.numberTokenMap?.[mobilenumber];
    if (isAlreadyVerified) return saveVerifiedNumber();
    updateItem(null);
    setVerificationState({ stage: 'starting' });
    triggerShowLoading(true);
    repeatedActionsRef.current.clear();
    unansweredCodeRef.current = '';
    const newState = await requestCode();
    if (!isMounted()) return;
    setVerificationState(newState);
    hideLoadingAndFocusInput();
  }
  useTimeout(START_DELAY_MS, startVerification);

  /** Returns an error message if the code is wrong or could not be checked. */
  function verifyCode(code: string): Promise<string | undefined> {
    const isNumberCheck = true;
    const sendVerification = () => {
      const { verifyToken } = getVerifyToken(codeType, mobilenumber);
      return AccountVerifyAccess(codeType, code, verifyToken, isNumberCheck).catch((failure) => {
        if (isOutage(failure)) unansweredCodeRef.current = code;
        throw failure;
      });
    };
    return retryOnce(sendVerification).then(
      ({ result }) => {
        if (result === RESULT_VERIFY.SUCCESS) return undefined;
        if (code === unansweredCodeRef.current) return usedCodeMessage;
        return VerifyDefaultMessages[result] ?? unknownErrorString;
      },
      (failure) => getNetworkErrorMessage(failure) || unknownErrorString,
    );
  }

  const [submitCode] = useAsyncAction(async (code: string) => {
    triggerShowLoading(true, () => codeInputRef.current?.blur());
    const errorMessage = await verifyCode(code);
    if (!isMounted()) return;
    if (!errorMessage) return saveVerifiedNumber();
    setCodeInput({ code: '', errorMessage });
    // The patient needs another code, and shouldn't have to wait for the countdown.
    if (errorMessage === usedCodeMessage) codeInputRef.current?.removeTimer();
    hideLoadingAndFocusInput();
  });

  async function resendCode(): Promise<void> {
    const showResult = (type: 'success' | 'error', message?: string) => {
      if (isMounted()) showMessage({ type, message, target: SnackbarID });
    };
    try {
      const body = { captchatoken: captchaTokenRef.current, agent: 'mobile', mobilenumber } as const;
      const { fieldName } = getVerifyToken(codeType, mobilenumber);
      const { result } = await AccountResendTypeRequest(codeType, body, fieldName);
      const isCodeSent = result === RESULT_RESEND.SUCCESS;
      if (isCodeSent) codeInputRef.current?.createTimer();
      showResult(isCodeSent ? 'success' : 'error', ResendDefaultMessages[result] ?? unknownErrorString);
    } catch (failure) {
      if (!requiresCaptcha(failure)) {
        return showResult('error', getNetworkErrorMessage(failure) || 'Unable to resend OTP');
      }
      const isCaptchaSolved = await showCaptcha('resend_booking_flow');
      if (isCaptchaSolved) return resendCode();
    }
  }
  // If the verification of a code got no response, the mobile number can have an account now. `startVerification` then
  // sends a sign-in code.
  const [handleResend, isResending] = useAsyncAction(() =>
    unansweredCodeRef.current ? startVerification() : resendCode(),
  );

  function handleChangeCode(code: string) {
    setCodeInput({ code });
    if (code.length === codeLength) void submitCode(code);
  }

  return {
    stage,
    problem,
    mobilenumber,
    codeInputRef,
    code: codeInput.code,
    errorMessage: codeInput.errorMessage,
    handleChangeCode,
    retry: startVerification,
    handleResend,
    isResending,
  };
}
