import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect, useRef, useState } from 'react';

import type { TextFieldRef } from '@/components/inputs/TextField';
import { useOnePress } from '@/core/hooks/useOnePress';
import { query } from '@/core/requests/path';
import { tellError } from '@/core/snackbar/tell';
import { AccountClaim, AccountClaimCheck, canBeClaimed } from '@/modules/accounts/claims';
import { RESULT_CLAIM_COMMON } from '@/modules/accounts/constants';
import { ScreenNames as AccountScreens } from '@/modules/accounts/routeNames';
import { useConsent } from '@/modules/consents/useConsent';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../routeNames';
import { resolveDynamicLink } from '../service';

export const SnackbarID = 'Snackbar__InviteCodeField';

const codeLength = 8;
/** As long as an error shows. */
const refocusDelay = 3000;

/** The way from a typed code to the one-time code that proves the right to the record: captcha, consent, request. */
export function useInviteCode() {
  const navigation = useNavigation();
  const getCaptchaCode = useCaptchaCode();
  const getConsent = useConsent(AccountScreens.OTPScreen);
  const field = useRef<TextFieldRef>(null);
  const [code, setCode] = useState('');
  const refocus = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(refocus.current), []);

  function showErrorToast(message: ReactNode) {
    if (!navigation.isFocused()) return;
    field.current?.blur();
    setCode('');
    tellError(message, { target: SnackbarID, position: 'bottom' });
    clearTimeout(refocus.current);
    refocus.current = setTimeout(() => navigation.isFocused() && field.current?.onPress(), refocusDelay);
  }

  function refuse(result?: number, token?: string) {
    if (!navigation.isFocused()) return;
    if (result === RESULT_CLAIM_COMMON.TOKEN_CLAIMED) {
      setCode('');
      return navigation.navigate(ScreenNames.ClaimedInviteCode, { token });
    }
    const isUnreachable = result === RESULT_CLAIM_COMMON.NO_CONTACTDETAILS;
    showErrorToast(Language.get(isUnreachable ? 'txt600' : 'txt595'));
  }

  // A call may come over this screen. The code then stays as it is, to be sent again.
  const [submit, isBusy] = useOnePress(async () => {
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
    } catch {
      showErrorToast(Language.get('txt599'));
    }
  });

  return { field, code, type: setCode, isComplete: code.length === codeLength, submit, isBusy };
}
