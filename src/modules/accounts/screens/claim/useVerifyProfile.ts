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
    // With `showScreen: false`, the opened screen doesn't show error messages. Instead, it adds them to the route
    // params of this screen, and `openForResult` returns these params.
    const { tokenErrorMessage: errorMessages } = await openForResult(ScreenNames.ClaimTokens, (thisScreen) => ({
      token,
      showScreen: false,
      prevState: thisScreen,
    }));
    setErrorMessage(errorMessages?.[token]);
  });
  return { verify, isVerifying, errorMessage };
}
