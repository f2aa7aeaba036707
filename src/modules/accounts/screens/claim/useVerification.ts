/*
 * Opens "ClaimTokens" for one record, waits until that screen hands back route params, and keeps
 * the error message for the record's token as state.
 */
import { useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import { ScreenNames } from '../../routeNames';
import type { ClaimAnswer, ClaimParams } from './types';

/** Has a record claimed by the screen for that, and keeps why it couldn't be. */
export function useVerification(token: string) {
  const ask = useNavigateForResult<ClaimAnswer>('viewType', 'responseResult', 'tokenErrorMessage');
  const [problem, setProblem] = useState<string>();

  const [verify, isVerifying] = useAsyncAction(async () => {
    // `showScreen: false` makes the claim screen send its reason to `prevState`.
    const request = (prevState: ClaimParams['prevState']): ClaimParams => ({ token, showScreen: false, prevState });
    const { tokenErrorMessage } = await ask(ScreenNames.ClaimTokens, request);
    // Without a message for this token, this stores undefined, which clears an earlier problem.
    setProblem(tokenErrorMessage?.[token]);
  });
  return { verify, isVerifying, problem };
}
