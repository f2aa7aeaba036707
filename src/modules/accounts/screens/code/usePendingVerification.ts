import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { useModifier } from '@/core/modifiers/useModifier';

import { LOGCRASH_TAGS } from '../../components/code/constants';
import { Modifiers } from './modifiers';
import type { OTPParams, PendingVerification, PendingVerificationOrReason } from './modifiers/BaseModifier';

/**
 * Returns what "OTPScreen" needs to check the code that was sent to the patient. If no code was requested,
 * `pendingVerification` is undefined, and the reason is sent as a crash report.
 */
export function usePendingVerification(params: OTPParams) {
  const { state, modifier } = useModifier<OTPParams, object, PendingVerificationOrReason>({
    table: Modifiers,
    key: params.type,
    params,
    initialState: {},
  });
  const isReady = state.ready;
  const pendingVerification = 'submit' in modifier ? (modifier as PendingVerification) : undefined;
  // Without `params.type`, the modifier is an empty object, which contains no reason.
  const reasonForMissingCode = 'reasonForMissingCode' in modifier ? modifier.reasonForMissingCode : 'OTPType is empty';
  const reportedReason = isReady && !pendingVerification ? reasonForMissingCode : undefined;

  useEffect(() => {
    if (reportedReason) logCrash(LOGCRASH_TAGS.errorScreen, reportedReason)();
  }, [reportedReason]);

  return { isReady, pendingVerification };
}
