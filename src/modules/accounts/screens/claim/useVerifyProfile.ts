import { useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import { ScreenNames } from '../../routeNames';
import type { ClaimResult } from './types';

/** Opens the screen that claims a patient record. If the claim fails, returns the error message. */
export function useVerifyProfile(token: string) {
  const openForResult = useNavigateForResult<ClaimResult>('viewType', 'responseResult', 'tokenErrorMessage');
  const [errorMessage, setErrorMessage] = useState<string>();

  const [verify, isVerifying] = useAsyncAction(async () => {
    // With `showScreen: false`, the opened screen returns error messages to this screen instead of showing them.
    const { tokenErrorMessage } = await openForResult(ScreenNames.ClaimTokens, (prevState) => ({
      token,
      showScreen: false,
      prevState,
    }));
    setErrorMessage(tokenErrorMessage?.[token]);
  });
  return { verify, isVerifying, errorMessage };
}
