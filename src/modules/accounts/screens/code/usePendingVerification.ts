import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { useModifier } from '@/core/modifiers/useModifier';

import { LOGCRASH_TAGS } from '../../components/code/constants';
import { Modifiers } from './modifiers';
import type { OTPParams, PendingVerification, PendingVerificationOrError } from './modifiers/BaseModifier';

/**
 * Returns what the screen needs to check the patient's code. The modifier for `params.type` provides it. If data is
 * missing, sends an error report and returns no `pendingVerification`.
 */
export function usePendingVerification(params: OTPParams) {
  const { state, modifier } = useModifier<OTPParams, object, PendingVerificationOrError>({
    table: Modifiers,
    key: params.type,
    params,
    initialState: {},
  });
  const isReady = state.ready;
  const { pendingVerification, setupError }: SetupResult = isReady ? readSetupResult(modifier) : {};
  useEffect(() => {
    if (setupError) logCrash(LOGCRASH_TAGS.errorScreen, setupError)();
  }, [setupError]);
  return { isReady, pendingVerification };
}

type SetupResult = { pendingVerification?: PendingVerification; setupError?: string };

function readSetupResult(modifier: Partial<PendingVerificationOrError>): SetupResult {
  if ('submit' in modifier) return { pendingVerification: modifier as PendingVerification };
  if ('setupError' in modifier) return { setupError: modifier.setupError };
  // Without the route param `type`, the modifier is empty.
  return { setupError: 'OTPType is empty' };
}
