import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { useModifier } from '@/core/modifiers/useModifier';

import { LOGCRASH_TAGS } from '../../components/code/constants';
import { Modifiers } from './modifiers';
import type { OTPParams, PendingVerification, PendingVerificationOrError } from './modifiers/BaseModifier';

/**
 * Returns what the screen needs to check the patient's code. If data is missing, sends an error report and returns no
 * `pendingVerification`.
 */
export function usePendingVerification(params: OTPParams) {
  const { state, modifier: verificationSetup } = useModifier<OTPParams, object, PendingVerificationOrError>({
    table: Modifiers,
    key: params.type,
    params,
    initialState: {},
  });
  const isReady = state.ready;
  const isComplete = 'submit' in verificationSetup;
  const pendingVerification = isComplete ? (verificationSetup as PendingVerification) : undefined;

  // Without a `params.type`, `verificationSetup` contains no error, so report the missing type.
  const setupError = 'setupError' in verificationSetup ? verificationSetup.setupError : 'OTPType is empty';
  const errorToReport = isReady && !isComplete ? setupError : undefined;
  useEffect(() => {
    if (errorToReport) logCrash(LOGCRASH_TAGS.errorScreen, errorToReport)();
  }, [errorToReport]);

  return { isReady, pendingVerification };
}
