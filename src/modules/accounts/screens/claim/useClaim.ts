import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { openTab } from '@/core/navigation/openTab';
import { returnTo } from '@/core/navigation/returnTo';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { adviceFor } from '@/core/requests/adviceFor';

import { RESULT_CLAIM_COMMON } from '../../constants';
import { FetchAccountDetails } from '../../details';
import { ScreenNames } from '../../routeNames';
import { useRecordClaim } from '../../useRecordClaim';
import { ClaimRequestMessages, DefaultClaimReqMessage } from './constants';
import type { ClaimAnswer, ClaimParams } from './types';

/** Why there is no claim; with the result where the back end judged the record. */
export type Refusal = Problem & { result?: number };

/** Claims a record, and leads to its code, to the sign-in, or back to the screen that asked. */
export function useClaim({ token = '', returnURL, showScreen = true, bypassRegister, prevState }: ClaimParams) {
  const navigation = useNavigation();
  const ownScreen = useOwnScreen();
  const claimRecord = useRecordClaim({ action: 'claimrequest' });
  const [refusal, setRefusal] = useState<Refusal>();

  const [claim] = useAsyncAction(async () => {
    setRefusal(undefined);
    const outcome = await claimRecord.claim(() => token);
    if (outcome.end === 'noCaptcha') setRefusal({ message: 'Failed to verify, please try again.' });
    if (outcome.end === 'failed') setRefusal({ message: 'An error has occurred', advice: adviceFor(outcome.failure) });
    if (outcome.end === 'noAccount')
      navigation.navigate(bypassRegister ? ScreenNames.Login : ScreenNames.Register, { token });
    if ('result' in outcome) goOn(outcome.result);
  });

  function goOn(result: number) {
    if (result === RESULT_CLAIM_COMMON.SUCCESS || result === RESULT_CLAIM_COMMON.PENDING_VERIF) {
      return ownScreen.replace(ScreenNames.OTPScreen, { type: 'claim', token, returnURL });
    }
    const message = ClaimRequestMessages[result] ?? DefaultClaimReqMessage;
    // It came to the account by another way, of which this phone hasn't heard yet.
    if (result === RESULT_CLAIM_COMMON.TOKEN_CLAIMED) FetchAccountDetails().catch(() => {});
    if (showScreen) return setRefusal({ result, message });
    const answer: ClaimAnswer = {
      viewType: 'claimTokens',
      responseResult: { [token]: result },
      tokenErrorMessage: { [token]: message },
    };
    if (!returnTo(prevState, answer)) openTab();
  }

  return { claim, refusal, isSending: claimRecord.isSending };
}
