import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { useModifier } from '@/core/modifiers/useModifier';

import { LOGCRASH_TAGS } from '../../components/code/constants';
import { Modifiers } from './modifiers';
import type { OTPParams, PendingVerification, PendingVerificationOrError } from './modifiers/BaseModifier';

/** If the data to check a code is missing, sends an error report and returns no `pendingVerification`. */
export function usePendingVerification(params: OTPParams) {
  const { state, modifier: verificationOrError } = useModifier<OTPParams, object, PendingVerificationOrError>({
    table: Modifiers,
    key: params.type,
    params,
    initialState: {},
  });
  const isReady = state.ready;
  const hasVerification = 'submit' in verificationOrError;
  const pendingVerification = hasVerification ? (verificationOrError as PendingVerification) : undefined;

  function getErrorToReport() {
    if (!isReady || hasVerification) return undefined;
    if ('setupError' in verificationOrError) return verificationOrError.setupError;
    return 'OTPType is empty';
  }
  const errorToReport = getErrorToReport();
  useEffect(() => {
    if (errorToReport) logCrash(LOGCRASH_TAGS.errorScreen, errorToReport)();
  }, [errorToReport]);

  return { isReady, pendingVerification };
}
