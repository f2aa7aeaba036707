import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { useModifier } from '@/core/modifiers/useModifier';

import { LOGCRASH_TAGS } from '../../components/code/constants';
import { Modifiers } from './modifiers';
import type { OTPParams, PendingVerification, PendingVerificationOrError } from './modifiers/BaseModifier';

/**
 * Returns where the patient's code was sent and how to check the code, which depends on `params.type`. If data is
 * missing, sends an error report and returns no `pendingVerification`.
 */
export function usePendingVerification(params: OTPParams) {
  // A modifier adapts "OTPScreen" to one purpose of a code, such as signing in. `params.type` selects the modifier.
  const { state, modifier: verificationOrError } = useModifier<OTPParams, object, PendingVerificationOrError>({
    table: Modifiers,
    key: params.type,
    params,
    initialState: {},
  });
  const isReady = state.ready;
  const { pendingVerification, setupError }: SetupResult = isReady ? readSetupResult(verificationOrError) : {};
  useEffect(() => {
    if (setupError) logCrash(LOGCRASH_TAGS.errorScreen, setupError)();
  }, [setupError]);
  return { isReady, pendingVerification };
}

type SetupResult = { pendingVerification?: PendingVerification; setupError?: string };

function readSetupResult(verificationOrError: Partial<PendingVerificationOrError>): SetupResult {
  if ('submit' in verificationOrError) return { pendingVerification: verificationOrError as PendingVerification };
  if ('setupError' in verificationOrError) return { setupError: verificationOrError.setupError };
  return { setupError: 'OTPType is empty' };
}
