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
  // Without `params.type`, `useModifier` returns an empty object.
  const { state, modifier: verificationOrReason } = useModifier<OTPParams, object, PendingVerificationOrReason>({
    table: Modifiers,
    key: params.type,
    params,
    initialState: {},
  });
  const isReady = state.ready;
  const hasVerification = 'submit' in verificationOrReason;
  const pendingVerification = hasVerification ? (verificationOrReason as PendingVerification) : undefined;

  let reasonForMissingCode: string | undefined;
  if (isReady && !hasVerification) {
    const hasReason = 'reasonForMissingCode' in verificationOrReason;
    reasonForMissingCode = hasReason ? verificationOrReason.reasonForMissingCode : 'OTPType is empty';
  }
  useEffect(() => {
    if (reasonForMissingCode) logCrash(LOGCRASH_TAGS.errorScreen, reasonForMissingCode)();
  }, [reasonForMissingCode]);

  return { isReady, pendingVerification };
}
