import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useModalController } from '@/core/modalStack/contexts';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { GetAccessToken } from '@/core/requests/account';
import type { CaptchaResult } from '@/modules/modals/captcha/types';

import { claimMember, registerMember } from '../../service';
import { captchaModal } from './Modal__Captcha';

const refusals: Record<string, string> = { '-1': 'Unable to verify your Member ID', '-2': 'Please try again later!' };

/** From a member id over the captcha to the code: into the account that is signed in, or else as a sign-in. */
export function useMemberCheck(partnercode?: string) {
  const navigation = useNavigation();
  const route = useRoute();
  const modals = useModalController();
  const [memberid, setMemberID] = useState('');
  const [error, setError] = useState('');

  const askCaptcha = () =>
    new Promise<CaptchaResult>((callback) =>
      modals.push(captchaModal, { options: { callback, onModalClose: () => callback({}) } }),
    );

  const [submit, busy] = useAsyncAction(async () => {
    setError('');
    if (!memberid || !partnercode) return;
    const { code } = await askCaptcha();
    if (!code) return;
    const [send, type] = GetAccessToken()
      ? ([claimMember, 'HCMClaim'] as const)
      : ([registerMember, 'HCMLogin'] as const);
    const reply = await send(memberid, partnercode, code).catch(() => undefined);
    if (!(await waitForFocus(route))) return;
    if (!reply) setError('Failed to verify');
    else if (reply.result === 1) navigation.navigate('OTPScreen', { type });
    else setError(refusals[`${reply.result}`] ?? `An unknown error occurred (${reply.result})`);
  });
  return { memberid, setMemberID, error, submit, busy };
}
