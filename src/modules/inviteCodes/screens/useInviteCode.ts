import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import type { TextFieldRef } from '@/components/inputs/TextField';
import { useOnePress } from '@/core/hooks/useOnePress';
import { useStillOpen } from '@/core/hooks/useStillOpen';
import { adviceFor } from '@/core/requests/adviceFor';
import { query } from '@/core/requests/path';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';
import { AccountClaim, AccountClaimCheck, canBeClaimed } from '@/modules/accounts/claims';
import { RESULT_CLAIM_COMMON } from '@/modules/accounts/constants';
import { ScreenNames as AccountScreens } from '@/modules/accounts/routes';
import { useConsent } from '@/modules/consents/useConsent';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../routes';
import { resolveDynamicLink } from '../service';

export const SnackbarID = 'Snackbar__InviteCodeField';

const codeLength = 8;

/** The way from a typed code to the one-time code that proves the right to the record: captcha, consent, request. */
export function useInviteCode() {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const getCaptchaCode = useCaptchaCode();
  const getConsent = useConsent(AccountScreens.OTPScreen);
  const isStillOpen = useStillOpen();
  const [code, setCode] = useState('');
  const { field, say } = useMessages();

  function refuse(result?: number, token?: string) {
    if (!isStillOpen()) return;
    setCode('');
    if (result === RESULT_CLAIM_COMMON.TOKEN_CLAIMED) navigation.navigate(ScreenNames.ClaimedInviteCode, { token });
    else say(Language.get(result === RESULT_CLAIM_COMMON.NO_CONTACTDETAILS ? 'txt600' : 'txt595'));
  }

  const [submit, isBusy] = useOnePress(async () => {
    const captchatoken = await getCaptchaCode({ action: 'claimcheck' });
    if (!captchatoken) return;
    try {
      const invite = await resolveDynamicLink(code);
      const { token } = invite;
      if (invite.result !== 1 || !token) return refuse();
      const check = await AccountClaimCheck(token, captchatoken);
      if (!canBeClaimed(check.result)) return refuse(check.result, token);
      if (!isStillOpen()) return;

      const consent = await getConsent(token);
      if (consent === 'consentDenied') navigation.goBack();
      if (consent !== 'consentAccepted') return;
      const claim = await AccountClaim(token, captchatoken);
      if (!canBeClaimed(claim.result)) return refuse(claim.result, token);
      if (!isStillOpen()) return;
      navigation.navigate(AccountScreens.OTPScreen, { type: 'claim', token, returnURL: query(invite) });
    } catch (failure) {
      // The code stays for another try: nothing is wrong with it.
      const { status } = failure as RequestFailure;
      if (isStillOpen()) say([Language.get('txt599'), !status && adviceFor()].filter(Boolean).join('\n'));
    }
  });

  return { code, setCode, isComplete: code.length === codeLength, field, submit, isBusy };
}

/** Shows messages under the field, which gets the focus back when they have been read. */
function useMessages() {
  const navigation = useNavigation();
  const field = useRef<TextFieldRef>(null);
  const [messages, setMessages] = useState(0);

  const focus = useEffectEvent(() => {
    if (navigation.isFocused()) field.current?.onPress();
  });
  useEffect(() => {
    if (!messages) return;
    const timer = setTimeout(() => focus(), 3000);
    return () => clearTimeout(timer);
  }, [messages]);

  const say = (message: string) => {
    field.current?.blur();
    SnackbarContextProvider.show({ type: 'error', message, target: SnackbarID });
    setMessages((count) => count + 1);
  };
  return { field, say };
}
