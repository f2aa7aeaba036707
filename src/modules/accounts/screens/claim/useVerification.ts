import { useState } from 'react';

import { useOnePress } from '@/core/hooks/useOnePress';
import { useAsk } from '@/core/navigation/useAsk';

import { ScreenNames } from '../../routeNames';
import type { ClaimAnswer, ClaimParams } from './types';

/** Has a record claimed by the screen for that, and keeps why it couldn't be. */
export function useVerification(token: string) {
  const ask = useAsk<ClaimAnswer>('viewType', 'responseResult', 'tokenErrorMessage');
  const [problem, setProblem] = useState<string>();

  const [verify, isVerifying] = useOnePress(async () => {
    const request = (prevState: ClaimParams['prevState']): ClaimParams => ({ token, showScreen: false, prevState });
    const { tokenErrorMessage } = await ask(ScreenNames.ClaimTokens, request);
    setProblem(tokenErrorMessage?.[token]);
  });
  return { verify, isVerifying, problem };
}
