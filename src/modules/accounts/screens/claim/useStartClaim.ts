import { useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import { ScreenNames } from '../../routeNames';
import type { ClaimResult } from './types';

const claimResultParams = ['viewType', 'responseResult', 'tokenErrorMessage'] as const;

/**
 * `startClaim` lets the patient add the record to the account. If the back end refuses, `errorMessage` contains the
 * reason.
 */
export function useStartClaim(token: string) {
  const openForResult = useNavigateForResult<ClaimResult>(...claimResultParams);
  const [errorMessage, setErrorMessage] = useState<string>();

  const [startClaim, isClaiming] = useAsyncAction(async () => {
    const claimResult = await openForResult(ScreenNames.ClaimTokens, (currentRoute) => ({
      token,
      // If the back end refuses, "ClaimTokens" returns the reason to this screen instead of showing it.
      showScreen: false,
      prevState: currentRoute,
    }));
    const errorMessagesByToken = claimResult.tokenErrorMessage;
    setErrorMessage(errorMessagesByToken?.[token]);
  });
  return { startClaim, isClaiming, errorMessage };
}
