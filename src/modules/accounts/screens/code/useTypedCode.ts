import { useRef, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useTimer } from '@/core/hooks/useTimer';
import { logCrash } from '@/core/logging/logging';
import { retryOnce } from '@/core/reading/retry';
import { adviceFor, TRY_LATER } from '@/core/requests/adviceFor';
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
import type { OpenCodeScreen, OTPParams, PendingCode } from './modifiers/BaseModifier';

/** Time to see the last digit, and to correct it. */
const pause = 200;

type Typed = {
  code: string;
  errorMessage?: string;
  note?: string;
  canSignIn?: boolean;
  /** Used up, so that another one can be had at once. */
  isSpent?: boolean;
  screenState: keyof typeof ScreenStates;
};

const askAgain = 'Please go back and ask for a new one.';
const changeIt = 'Please go back and enter another one.';
const askHere = 'Please ask for a new one.';

const nothingPending: Typed = {
  code: '',
  errorMessage: Language.get('txt595'),
  note: askAgain,
  screenState: 'error',
};

function refusal(
  result: number,
  { VerifyErrorMessage, resendOTP }: PendingCode,
  mayBeReplaced: boolean,
): Partial<Typed> {
  const errorMessage = VerifyErrorMessage?.[result] ?? VerifyDefaultMessages[result];
  if (!errorMessage) return { errorMessage: unknownErrorString, note: TRY_LATER };
  if (result === RESULT_VERIFY.FAILED && !mayBeReplaced) return { errorMessage };
  if (errorMessage === VerifyDefaultMessages[RESULT_UPDATE_VERIFY.TAKEN]) return { errorMessage, note: changeIt };
  return { errorMessage, note: resendOTP ? askHere : askAgain };
}

/** The code was good, it seems, but its answer was lost. */
const spent = ({ opensAccount, resendOTP }: PendingCode): Partial<Typed> => ({
  errorMessage: 'This code may have been used already.',
  note: opensAccount ? 'Your account may be ready.' : resendOTP ? askHere : askAgain,
  canSignIn: opensAccount,
  isSpent: true,
});

/** Keeps the code while it is typed and checks it once it is complete. What was wrong stands until the next digit. */
export function useTypedCode(
  pending: PendingCode | undefined,
  onwards: OpenCodeScreen,
  { type, updateType }: OTPParams,
) {
  const [typed, setTyped] = useState<Typed>(
    pending ? { code: '', note: pending.initialRequestMessage, screenState: 'ok' } : nothingPending,
  );
  const timer = useTimer();
  const unanswered = useRef('');
  /** Another code may have come whose resend had no answer: this phone can't have it checked. */
  const mayBeReplaced = useRef(false);

  const [check, isChecking] = useAsyncAction(async (code: string) => {
    if (!pending) return setTyped(nothingPending);
    setTyped({ code: '', screenState: 'ok' });
    const submit = () =>
      pending.submit(code).catch((failure) => {
        if (isOutage(failure)) unanswered.current = code;
        throw failure;
      });
    try {
      const reply = await retryOnce(submit);
      if (!onwards.isOpen()) return;
      if (reply.result === RESULT_VERIFY.SUCCESS) {
        setTyped({ code: '', screenState: pending.claimFollows ? 'postProcess' : 'success' });
        pending.onSuccess(onwards, reply);
      } else {
        const words =
          code === unanswered.current ? spent(pending) : refusal(reply.result, pending, mayBeReplaced.current);
        setTyped({ code: '', screenState: 'ok', ...words });
        logCrash(LOGCRASH_TAGS.default)(reply, { type, updateType });
      }
    } catch (failure) {
      const errorMessage = getNetworkErrorMessage(failure) || unknownErrorString;
      setTyped({ code, errorMessage, note: adviceFor(failure), screenState: 'requestFailed' });
    }
  });

  /** While another code is on its way, the one being typed isn't checked any more. */
  const typeCode = (code: string, isResending = false) => {
    timer.stop();
    setTyped({ code, screenState: 'ok' });
    if (code.length === codeLength && !isResending) timer.start(pause, () => check(code));
  };
  /** Nobody sends another code for an account that the first one has opened. */
  const leadToSignIn = (): boolean => {
    if (!unanswered.current || !pending?.opensAccount) return false;
    setTyped({ code: '', screenState: 'ok', ...spent(pending) });
    return true;
  };
  // Nobody has judged such a code yet.
  const retry = typed.screenState === 'requestFailed' ? () => check(typed.code) : undefined;
  return { ...typed, typeCode, mayBeReplaced, leadToSignIn, retry, isChecking };
}
