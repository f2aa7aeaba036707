import { useRef, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useTimer } from '@/core/hooks/useTimer';
import { logCrash } from '@/core/logging/logging';
import { retryOnce } from '@/core/reading/retry';
import { getAdvice, TRY_LATER } from '@/core/requests/getAdvice';
import { getNetworkErrorMessage } from '@/core/requests/getNetworkErrorMessage';
import { isOutage } from '@/core/requests/RequestFailure';
import { Language } from '@/texts/Language';

import {
  codeLength,
  LOGCRASH_TAGS,
  type ScreenStates,
  unknownErrorString,
  VerifyDefaultMessages,
} from '../../components/code/constants';
import { RESULT_UPDATE_VERIFY, RESULT_VERIFY } from '../../constants';
import type { CodeScreenActions, OTPParams, PendingVerification } from './modifiers/BaseModifier';

/** Gives the patient time to see and correct the last digit before the code is checked. */
const checkDelayMs = 200;

type CodeEntry = {
  code: string;
  errorMessage?: string;
  advice?: string;
  canSignIn?: boolean;
  canResendImmediately?: boolean;
  screenState: keyof typeof ScreenStates;
};

const goBackForNewCodeAdvice = 'Please go back and ask for a new one.';
const otherContactAdvice = 'Please go back and enter another one.';

const entryWithoutVerification: CodeEntry = {
  code: '',
  errorMessage: Language.get('txt595'),
  advice: goBackForNewCodeAdvice,
  screenState: 'error',
};

const getNewCodeAdvice = ({ resendOTP }: PendingVerification) =>
  resendOTP ? 'Please ask for a new one.' : goBackForNewCodeAdvice;

type Rejection = { result: number; pendingVerification: PendingVerification; wasResendResponseLost: boolean };

function describeRejection({ result, pendingVerification, wasResendResponseLost }: Rejection): Partial<CodeEntry> {
  const newCodeAdvice = getNewCodeAdvice(pendingVerification);
  // Custom messages are never about typing errors, so the patient always needs a new code.
  const customMessage = pendingVerification.VerifyErrorMessage?.[result];
  if (customMessage) return { errorMessage: customMessage, advice: newCodeAdvice };

  const errorMessage = VerifyDefaultMessages[result];
  if (!errorMessage) return { errorMessage: unknownErrorString, advice: TRY_LATER };
  if (result === RESULT_UPDATE_VERIFY.TAKEN) return { errorMessage, advice: otherContactAdvice };

  // Without the response to a resend request, the app can't check the newest code, even if it was typed correctly.
  if (wasResendResponseLost) return { errorMessage, advice: newCodeAdvice };
  // The patient has probably mistyped the code, and can enter it again.
  if (result === RESULT_VERIFY.FAILED) return { errorMessage };
  return { errorMessage, advice: newCodeAdvice };
}

/** Returns the texts for a code that the back end has probably accepted, although the response was lost. */
const describeUsedCode = (pendingVerification: PendingVerification): Partial<CodeEntry> => ({
  errorMessage: 'This code may have been used already.',
  advice: pendingVerification.isRegistration ? 'Your account may be ready.' : getNewCodeAdvice(pendingVerification),
  canSignIn: pendingVerification.isRegistration,
  canResendImmediately: true,
});

type Options = {
  pendingVerification: PendingVerification | undefined;
  screenActions: CodeScreenActions;
  params: OTPParams;
};

/** Holds the code that the patient types, and checks it when it is complete. */
export function useCodeEntry({ pendingVerification, screenActions, params: { type, updateType } }: Options) {
  const [codeEntry, setCodeEntry] = useState<CodeEntry>(
    pendingVerification
      ? { code: '', advice: pendingVerification.initialRequestMessage, screenState: 'ok' }
      : entryWithoutVerification,
  );
  const checkTimer = useTimer();
  /** The last code whose check got no response. The back end may have accepted this code. */
  const unansweredCodeRef = useRef('');
  /**
   * True after the response to a resend request was lost, until the app has requested another code successfully. The
   * lost response contained the verify token, which the app needs to check the new code.
   */
  const wasResendResponseLostRef = useRef(false);

  const [checkCode, isChecking] = useAsyncAction(async (code: string) => {
    if (!pendingVerification) return setCodeEntry(entryWithoutVerification);
    setCodeEntry({ code: '', screenState: 'ok' });
    const submitCode = () =>
      pendingVerification.submit(code).catch((failure) => {
        if (isOutage(failure)) unansweredCodeRef.current = code;
        throw failure;
      });
    try {
      const response = await retryOnce(submitCode);
      if (!screenActions.isOpen()) return;
      if (response.result === RESULT_VERIFY.SUCCESS) {
        setCodeEntry({ code: '', screenState: pendingVerification.isFollowedByClaim ? 'postProcess' : 'success' });
        pendingVerification.onSuccess(screenActions, response);
        return;
      }
      const wasPossiblyAccepted = code === unansweredCodeRef.current;
      const wasResendResponseLost = wasResendResponseLostRef.current;
      const errorTexts = wasPossiblyAccepted
        ? describeUsedCode(pendingVerification)
        : describeRejection({ result: response.result, pendingVerification, wasResendResponseLost });
      setCodeEntry({ code: '', screenState: 'ok', ...errorTexts });
      logCrash(LOGCRASH_TAGS.default)(response, { type, updateType });
    } catch (failure) {
      const errorMessage = getNetworkErrorMessage(failure) || unknownErrorString;
      setCodeEntry({ code, errorMessage, advice: getAdvice(failure), screenState: 'requestFailed' });
    }
  });

  const changeCode = (code: string, { isResending = false } = {}) => {
    checkTimer.stop();
    setCodeEntry({ code, screenState: 'ok' });
    const isCodeComplete = code.length === codeLength;
    if (isCodeComplete && !isResending) checkTimer.start(checkDelayMs, () => checkCode(code));
  };
  /**
   * Call this when the back end refuses to send another code. The reason may be that the registration has succeeded,
   * but the response was lost. In this case, suggests signing in and returns true.
   */
  const offerSignIn = (): boolean => {
    if (!unansweredCodeRef.current || !pendingVerification?.isRegistration) return false;
    setCodeEntry({ code: '', screenState: 'ok', ...describeUsedCode(pendingVerification) });
    return true;
  };
  const retryCheck = codeEntry.screenState === 'requestFailed' ? () => checkCode(codeEntry.code) : undefined;
  return { ...codeEntry, changeCode, wasResendResponseLostRef, offerSignIn, retryCheck, isChecking };
}
