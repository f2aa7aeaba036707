import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useOnePress } from '@/core/hooks/useOnePress';
import { useStayWhile } from '@/core/hooks/useStayWhile';
import { useStillOpen } from '@/core/hooks/useStillOpen';
import { openTab } from '@/core/navigation/openTab';
import { returnTo } from '@/core/navigation/returnTo';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { whenInFront } from '@/core/navigation/whenInFront';
import { GetAccessToken } from '@/core/requests/account';
import { adviceFor } from '@/core/requests/adviceFor';
import { useConsent } from '@/modules/consents/useConsent';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { AccountClaim } from '../../claims';
import { RESULT_CLAIM_COMMON } from '../../constants';
import { FetchAccountDetails } from '../../details';
import { ScreenNames } from '../../routeNames';
import { ClaimRequestMessages, DefaultClaimReqMessage } from './constants';
import type { ClaimAnswer, ClaimParams } from './types';

/** Why there is no claim; with the result where the back end judged the record. */
export type Refusal = Problem & { result?: number };

/** The way from a patient record to the code that proves the right to it: captcha, consent, request. */
export function useClaim({ token = '', returnURL, showScreen = true, bypassRegister, prevState }: ClaimParams) {
  const navigation = useNavigation();
  const getCaptchaCode = useCaptchaCode();
  const getConsent = useConsent(ScreenNames.OTPScreen);
  const route = useRoute();
  const ownScreen = useOwnScreen();
  const isStillOpen = useStillOpen();
  const [refusal, setRefusal] = useState<Refusal>();
  const [isSending, setIsSending] = useState(false);
  useStayWhile(isSending);

  const [claim] = useOnePress(async () => {
    setRefusal(undefined);
    const captchatoken = await getCaptchaCode({ action: 'claimrequest' });
    if (!captchatoken) return setRefusal({ message: 'Failed to verify, please try again.' });
    const consent = await getConsent(token);
    if (consent === 'consentDenied') navigation.goBack();
    if (consent !== 'consentAccepted') return;
    if (!GetAccessToken()) {
      return navigation.navigate(bypassRegister ? ScreenNames.Login : ScreenNames.Register, { token });
    }

    setIsSending(true);
    try {
      const { result } = await AccountClaim(token, undefined, captchatoken);
      if (isStillOpen()) await goOn(result);
    } catch (failure) {
      setRefusal({ message: 'An error has occurred', advice: adviceFor(failure) });
    }
    setIsSending(false);
  });

  async function goOn(result: number) {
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
    if ((await whenInFront(route)) && !returnTo(prevState, answer)) openTab();
  }

  return { claim, refusal, isSending };
}
