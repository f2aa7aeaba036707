import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { useModifier } from '@/core/modifiers/useModifier';

import { LOGCRASH_TAGS } from '../../components/code/constants';
import { Modifiers } from './modifiers';
import type { OTPParams, PendingCode, PendingCodeOrReason } from './modifiers/BaseModifier';

/**
 * Returns the code that the patient has to enter. If no such code was requested, `pendingCode` is undefined, and the
 * reason is sent as a crash report.
 */
export function usePendingCode(params: OTPParams) {
  const { state, modifier } = useModifier<OTPParams, object, PendingCodeOrReason>({
    table: Modifiers,
    key: params.type,
    params,
    initialState: {},
  });
  const isReady = state.ready;
  // Without `params.type`, the modifier is an empty object.
  const pendingCode = 'submit' in modifier ? (modifier as PendingCode) : undefined;
  const reasonForMissingCode = 'reasonForMissingCode' in modifier ? modifier.reasonForMissingCode : 'OTPType is empty';
  const reportedReason = isReady && !pendingCode ? reasonForMissingCode : undefined;

  useEffect(() => {
    if (reportedReason) logCrash(LOGCRASH_TAGS.errorScreen, reportedReason)();
  }, [reportedReason]);

  return { isReady, pendingCode };
}
