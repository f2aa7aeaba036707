import { useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import { ScreenNames } from '../../routeNames';
import type { ClaimResult } from './types';

/**
 * Returns a function that opens "ClaimTokens", where the patient adds a patient record to the account. After a failure,
 * also returns the error message.
 */
export function useOpenClaimScreen(token: string) {
  const openForResult = useNavigateForResult<ClaimResult>('viewType', 'responseResult', 'tokenErrorMessage');
  const [errorMessage, setErrorMessage] = useState<string>();

  const [openClaimScreen, isClaiming] = useAsyncAction(async () => {
    // With `showScreen: false`, "ClaimTokens" returns an error message to `prevState` instead of showing it.
    const claimResult = await openForResult(ScreenNames.ClaimTokens, (currentRoute) => ({
      token,
      showScreen: false,
      prevState: currentRoute,
    }));
    const errorMessagesByToken = claimResult.tokenErrorMessage;
    setErrorMessage(errorMessagesByToken?.[token]);
  });
  return { openClaimScreen, isClaiming, errorMessage };
}
