import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useModalController } from '@/core/modalStack/contexts';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { GetAccessToken } from '@/core/requests/account';
import type { CaptchaResult } from '@/modules/modals/captcha/types';

import { claimMember, registerMember } from '../../service';
import { captchaModal } from './Modal__Captcha';

/** Error messages by the `result` of the response. */
const errorMessages: Record<string, string> = {
  '-1': 'Unable to verify your Member ID',
  '-2': 'Please try again later!',
};

/**
 * Checks the member ID of a health card. The back end then sends a code, with which the patient signs in or adds the
 * membership to the account.
 */
export function useMemberCheck(partnercode?: string) {
  const navigation = useNavigation();
  const route = useRoute();
  const modals = useModalController();
  const [memberid, setMemberID] = useState('');
  const [errorMessage, setErrorMessage] = useState('');

  const openCaptcha = () =>
    new Promise<CaptchaResult>((resolve) => {
      const onModalClose = () => resolve({});
      modals.push(captchaModal, { options: { callback: resolve, onModalClose } });
    });

  const [submit, isSubmitting] = useAsyncAction(async () => {
    setErrorMessage('');
    if (!memberid || !partnercode) return;
    const { code: captchaCode } = await openCaptcha();
    if (!captchaCode) return;
    const isSignedIn = Boolean(GetAccessToken());
    const requestCode = isSignedIn ? claimMember : registerMember;
    const codeType = isSignedIn ? 'HCMClaim' : 'HCMLogin';
    const response = await requestCode(memberid, partnercode, captchaCode).catch(() => undefined);
    // Navigating would close a doctor's call that covers this screen, so wait until the call is over.
    const isScreenOpen = await waitUntilFocusedOrClosed(route);
    if (!isScreenOpen) return;
    if (!response) setErrorMessage('Failed to verify');
    else if (response.result === 1) navigation.navigate('OTPScreen', { type: codeType });
    else setErrorMessage(errorMessages[`${response.result}`] ?? `An unknown error occurred (${response.result})`);
  });
  return { memberid, setMemberID, error: errorMessage, submit, isSubmitting };
}
