import { useRef, useState } from 'react';

import { useOnePress } from '@/core/hooks/useOnePress';
import { logCrash } from '@/core/logging/logging';
import { getNetworkErrorMessage } from '@/core/requests/getNetworkErrorMessage';
import { Language } from '@/texts/Language';

import { RESULT_VERIFY } from '../../constants';
import { codeLength, LOGCRASH_TAGS, unknownErrorString, VerifyDefaultMessages } from './constants';
import type { OpenCodeScreen, OTPParams, PendingCode } from './modifiers/BaseModifier';

/** Time to see the last digit, and to correct it. */
const pause = 200;

type Typed = {
  code: string;
  errorMessage?: string;
  /** What to know of the request that sent the code. */
  note?: string;
  isAccepted?: boolean;
};

/** Keeps the code while it is typed and checks it once it is complete. What was wrong stands until the next digit. */
export function useTypedCode(
  pending: PendingCode | undefined,
  onwards: OpenCodeScreen,
  { type, updateType }: OTPParams,
) {
  const nothingPending = Language.get('txt595');
  const [typed, setTyped] = useState<Typed>(
    pending ? { code: '', note: pending.initialRequestMessage } : { code: '', errorMessage: nothingPending },
  );
  const cancelCheck = useRef<() => void>(undefined);

  const [check, isChecking] = useOnePress(async (code: string) => {
    if (!pending) return setTyped({ code: '', errorMessage: nothingPending });
    setTyped({ code: '' });
    try {
      const reply = await pending.submit(code);
      if (!onwards.isOpen()) return;
      const { result } = reply;
      if (result === RESULT_VERIFY.SUCCESS) {
        setTyped({ code: '', isAccepted: true });
        pending.onSuccess(onwards, reply);
      } else {
        const errorMessage = pending.VerifyErrorMessage?.[result] ?? VerifyDefaultMessages[result];
        setTyped({ code: '', errorMessage: errorMessage ?? unknownErrorString });
        logCrash(LOGCRASH_TAGS.default)(reply, { type, updateType });
      }
    } catch (failure) {
      setTyped({ code: '', errorMessage: getNetworkErrorMessage(failure as Error) || unknownErrorString });
    }
  });

  /** While another code is on its way, the one being typed isn't checked any more. */
  const typeCode = (code: string, isResending = false) => {
    cancelCheck.current?.();
    setTyped(({ note }) => ({ code, note }));
    if (code.length === codeLength && !isResending) cancelCheck.current = onwards.after(pause, () => check(code));
  };
  return { ...typed, typeCode, isChecking };
}
