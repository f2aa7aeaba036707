import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';

import type { TextFieldRef } from '@/components/inputs/TextField';
import type { Problem } from '@/components/widgets/ProblemNote';
import { useOnePress } from '@/core/hooks/useOnePress';
import { offlineAdvice } from '@/core/requests/adviceFor';
import { query } from '@/core/requests/path';
import { AccountClaim, AccountClaimCheck, canBeClaimed } from '@/modules/accounts/claims';
import { RESULT_CLAIM_COMMON } from '@/modules/accounts/constants';
import { ScreenNames as AccountScreens } from '@/modules/accounts/routeNames';
import { useConsent } from '@/modules/consents/useConsent';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../routeNames';
import { resolveDynamicLink } from '../service';

const codeLength = 8;

/** The way from a typed code to the one-time code that proves the right to the record: captcha, consent, request. */
export function useInviteCode() {
  const navigation = useNavigation();
  const getCaptchaCode = useCaptchaCode();
  const getConsent = useConsent(AccountScreens.OTPScreen);
  const field = useRef<TextFieldRef>(null);
  const [code, setCode] = useState('');
  const [problem, setProblem] = useState<Problem>();

  const type = (text: string) => {
    setCode(text);
    setProblem(undefined);
  };

  function refuse(result?: number, token?: string) {
    if (!navigation.isFocused()) return;
    setCode('');
    if (result === RESULT_CLAIM_COMMON.TOKEN_CLAIMED) {
      return navigation.navigate(ScreenNames.ClaimedInviteCode, { token });
    }
    const isUnreachable = result === RESULT_CLAIM_COMMON.NO_CONTACTDETAILS;
    setProblem({ message: Language.get(isUnreachable ? 'txt600' : 'txt595') });
    field.current?.onPress();
  }

  // A call may come over this screen. The code then stays as it is, to be sent again.
  const [submit, isBusy] = useOnePress(async () => {
    setProblem(undefined);
    const captchatoken = await getCaptchaCode({ action: 'claimcheck' });
    if (!captchatoken) return;
    try {
      const invite = await resolveDynamicLink(code);
      const { token } = invite;
      if (invite.result !== 1 || !token) return refuse();
      const check = await AccountClaimCheck(token, undefined, captchatoken);
      if (!canBeClaimed(check.result)) return refuse(check.result, token);
      if (!navigation.isFocused()) return;

      const consent = await getConsent(token);
      if (consent === 'consentDenied') navigation.goBack();
      if (consent !== 'consentAccepted') return;
      const claim = await AccountClaim(token, undefined, captchatoken);
      if (!canBeClaimed(claim.result)) return refuse(claim.result, token);
      if (!navigation.isFocused()) return;
      navigation.navigate(AccountScreens.OTPScreen, { type: 'claim', token, returnURL: query(invite) });
    } catch (failure) {
      // The code stays for another try: nothing is wrong with it.
      setProblem({ message: Language.get('txt599'), advice: offlineAdvice(failure) });
    }
  });

  return { field, code, type, isComplete: code.length === codeLength, problem, submit, isBusy };
}
