import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { openTab } from '@/core/navigation/openTab';
import { returnTo } from '@/core/navigation/returnTo';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { getAdvice } from '@/core/requests/getAdvice';

import { RESULT_CLAIM_COMMON } from '../../constants';
import { FetchAccountDetails } from '../../details';
import { ScreenNames } from '../../routeNames';
import { useRecordClaim } from '../../useRecordClaim';
import { ClaimRequestMessages, DefaultClaimReqMessage } from './constants';
import type { ClaimParams, ClaimResult } from './types';

/**
 * Why the patient record can't be added to the account. `result` is only set if the back end has rejected the request.
 */
export type ClaimProblem = Problem & { result?: number };

/**
 * Requests a one-time code for a patient record, and opens the screen for this code. The code adds the record to the
 * account. If the patient is signed out, opens the sign-in or the registration instead.
 */
export function useClaim({ token = '', returnURL, showScreen = true, bypassRegister, prevState }: ClaimParams) {
  const navigation = useNavigation();
  const claimScreen = useScreenActions();
  const { claim: claimRecord, isSending } = useRecordClaim({ action: 'claimrequest' });
  const [problem, setProblem] = useState<ClaimProblem>();

  const [claim] = useAsyncAction(async () => {
    setProblem(undefined);
    const outcome = await claimRecord(() => token);
    switch (outcome.status) {
      case 'noCaptcha':
        return setProblem({ message: 'Failed to verify, please try again.' });
      case 'failed':
        return setProblem({ message: 'An error has occurred', advice: getAdvice(outcome.failure) });
      case 'noAccount':
        return navigation.navigate(bypassRegister ? ScreenNames.Login : ScreenNames.Register, { token });
      case 'accepted':
      case 'refused':
        return handleResult(outcome.result);
    }
  });

  function handleResult(result: number) {
    const isCodeSent = result === RESULT_CLAIM_COMMON.SUCCESS || result === RESULT_CLAIM_COMMON.PENDING_VERIF;
    if (isCodeSent) return claimScreen.replace(ScreenNames.OTPScreen, { type: 'claim', token, returnURL });

    const message = ClaimRequestMessages[result] ?? DefaultClaimReqMessage;
    // The account already contains the patient record, but the store may not. So fetch the account's details.
    if (result === RESULT_CLAIM_COMMON.TOKEN_CLAIMED) FetchAccountDetails().catch(() => {});
    if (showScreen) return setProblem({ result, message });

    const claimResult: ClaimResult = {
      viewType: 'claimTokens',
      responseResult: { [token]: result },
      tokenErrorMessage: { [token]: message },
    };
    const hasReturned = returnTo(prevState, claimResult);
    if (!hasReturned) openTab();
  }

  return { claim, problem, isSending };
}
