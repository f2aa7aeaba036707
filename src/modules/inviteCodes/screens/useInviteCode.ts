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
const errorDurationMs = 3000;

/**
 * Finds the patient record for an invite code, and opens the screen on which the patient adds the record to the
 * account.
 */
export function useInviteCode() {
  const navigation = useNavigation();
  const { claim } = useRecordClaim({ action: 'claimcheck', shouldCheckIfClaimable: true });
  const fieldRef = useRef<TextFieldRef>(null);
  const [inviteCode, setInviteCode] = useState('');
  const timer = useTimer();

  function showFieldError(message: ReactNode) {
    fieldRef.current?.blur();
    showError(message, { target: SnackbarID, position: 'bottom' });
    timer.start(errorDurationMs, () => {
      // `onPress` focuses the field.
      if (navigation.isFocused()) fieldRef.current?.onPress();
    });
  }

  function handleRejection(result: number, recordToken?: string) {
    setInviteCode('');
    if (result === RESULT_CLAIM_COMMON.TOKEN_CLAIMED) {
      return navigation.navigate(ScreenNames.ClaimedInviteCode, { token: recordToken });
    }
    const invalidCode = Language.get('txt595');
    const missingContactDetails = Language.get('txt600');
    showFieldError(result === RESULT_CLAIM_COMMON.NO_CONTACTDETAILS ? missingContactDetails : invalidCode);
  }

  const [submit, isSubmitting] = useAsyncAction(async () => {
    let returnURL = '';
    const findRecordToken = async () => {
      const response = await retryWithTimeout(() => resolveDynamicLink(inviteCode));
      // "OTPScreen" opens `returnURL` after the patient has entered the one-time code.
      returnURL = query(response);
      return response.result === 1 ? response.token : undefined;
    };
    const outcome = await claim(findRecordToken);
    if (outcome.status === 'failed') showFieldError(Language.get('txt599'));
    if (outcome.status === 'refused') handleRejection(outcome.result, outcome.token);
    if (outcome.status === 'accepted') {
      navigation.navigate(AccountScreens.OTPScreen, { type: 'claim', token: outcome.token, returnURL });
    }
  });

  const isComplete = inviteCode.length === codeLength;
  return { fieldRef, inviteCode, setInviteCode, isComplete, submit, isSubmitting };
}
