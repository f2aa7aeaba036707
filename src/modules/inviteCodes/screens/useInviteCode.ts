import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useRef, useState } from 'react';

import type { TextFieldRef } from '@/components/inputs/TextField';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useTimer } from '@/core/hooks/useTimer';
import { retryWithTimeout } from '@/core/reading/retry';
import { query } from '@/core/requests/path';
import { showError } from '@/core/snackbar/showMessage';
import { RESULT_CLAIM_COMMON } from '@/modules/accounts/constants';
import { ScreenNames as AccountScreens } from '@/modules/accounts/routeNames';
import { useRecordClaim } from '@/modules/accounts/useRecordClaim';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../routeNames';
import { resolveDynamicLink } from '../service';

export const SnackbarID = 'Snackbar__InviteCodeField';

const codeLength = 8;
/** As long as an error shows. */
const refocusDelay = 3000;

/** The way from a typed code to the one-time code that proves the right to the record behind it. */
export function useInviteCode() {
  const navigation = useNavigation();
  const { claim } = useRecordClaim({ action: 'claimcheck', checksFirst: true });
  const field = useRef<TextFieldRef>(null);
  const [code, setCode] = useState('');
  const timer = useTimer();

  function showErrorToast(message: ReactNode) {
    field.current?.blur();
    showError(message, { target: SnackbarID, position: 'bottom' });
    timer.start(refocusDelay, () => navigation.isFocused() && field.current?.onPress());
  }

  function refuse(result: number, token?: string) {
    setCode('');
    if (result === RESULT_CLAIM_COMMON.TOKEN_CLAIMED)
      return navigation.navigate(ScreenNames.ClaimedInviteCode, { token });
    const isUnreachable = result === RESULT_CLAIM_COMMON.NO_CONTACTDETAILS;
    showErrorToast(Language.get(isUnreachable ? 'txt600' : 'txt595'));
  }

  const [submit, isBusy] = useAsyncAction(async () => {
    let returnURL = '';
    const outcome = await claim(async () => {
      const invite = await retryWithTimeout(() => resolveDynamicLink(code));
      returnURL = query(invite);
      return invite.result === 1 ? invite.token : undefined;
    });
    if (outcome.end === 'failed') showErrorToast(Language.get('txt599'));
    if (outcome.end === 'refused') refuse(outcome.result, outcome.token);
    if (outcome.end === 'accepted')
      navigation.navigate(AccountScreens.OTPScreen, { type: 'claim', token: outcome.token, returnURL });
  });

  return { field, code, type: setCode, isComplete: code.length === codeLength, submit, isBusy };
}
