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
  const setupError = isReady ? getSetupError(verificationSetup) : undefined;
  useEffect(() => {
    if (setupError) logCrash(LOGCRASH_TAGS.errorScreen, setupError)();
  }, [setupError]);

  const isComplete = 'submit' in verificationSetup;
  return { isReady, pendingVerification: isComplete ? (verificationSetup as PendingVerification) : undefined };
}

function getSetupError(verificationSetup: Partial<PendingVerificationOrError>): string | undefined {
  if ('submit' in verificationSetup) return undefined;
  if ('setupError' in verificationSetup) return verificationSetup.setupError;
  // Without the route param `type`, the setup is empty.
  return 'OTPType is empty';
}
