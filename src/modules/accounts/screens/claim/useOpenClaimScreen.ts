import { useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import { ScreenNames } from '../../routeNames';
import type { ClaimResult } from './types';

/**
 * Returns a function that opens "ClaimTokens", which requests the code to add a patient record to the account. If the
 * back end refuses, "ClaimTokens" closes, and `errorMessage` contains the reason.
 */
export function useOpenClaimScreen(token: string) {
  const openForResult = useNavigateForResult<ClaimResult>('viewType', 'responseResult', 'tokenErrorMessage');
  const [errorMessage, setErrorMessage] = useState<string>();

  const [openClaimScreen, isClaiming] = useAsyncAction(async () => {
    // With `showScreen: false`, "ClaimTokens" only shows a spinner, and returns an error message to `prevState`.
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
