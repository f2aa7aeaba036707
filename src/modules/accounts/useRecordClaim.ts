import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { retryWithTimeout } from '@/core/reading/retry';
import { GetAccessToken } from '@/core/requests/account';
import { useConsent } from '@/modules/consents/useConsent';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { AccountClaim, AccountClaimCheck, canContinueClaim } from './claims';
import { RESULT_CLAIM_COMMON } from './constants';

/** With `undefined`, the request uses the access token of the signed-in account. */
const defaultAccessToken = undefined;

type ClaimOutcome =
  /** With the status "accepted", the back end has sent a code to the patient. */
  | { status: 'accepted' | 'refused'; result: number; token?: string }
  | { status: 'failed'; failure: unknown }
  /** The patient has closed the captcha, is signed out, or has left the screen. */
  | { status: 'noCaptcha' | 'noAccount' | 'left' };

/** Returns the token of the patient record. Called after the patient has solved the captcha. */
type FindToken = () => string | undefined | Promise<string | undefined>;

type Options = {
  /** Tells the captcha service what the captcha is for. */
  action: 'claimcheck' | 'claimrequest';
  /** Whether to check that the record can be claimed before the patient has to read the consent form. */
  shouldCheckIfClaimable?: boolean;
};

/**
 * `claim` shows the captcha and the consent form. It then requests the one-time code with which the patient adds a
 * record to the account. If an incoming call covers the screen, `claim` doesn't resolve until the call has ended.
 */
export function useRecordClaim({ action, shouldCheckIfClaimable }: Options) {
  const navigation = useNavigation();
  const route = useRoute();
  const getCaptchaCode = useCaptchaCode();
  const getConsent = useConsent();
  const [isSending, setIsSending] = useState(false);
  usePreventLeaving(isSending);

  async function requestClaim(findToken: FindToken): Promise<ClaimOutcome> {
    const captchatoken = await getCaptchaCode({ action });
    if (!captchatoken) return { status: 'noCaptcha' };
    const token = await findToken();
    if (!token) return { status: 'refused', result: RESULT_CLAIM_COMMON.INVALID_TOKEN };
    if (shouldCheckIfClaimable) {
      const { result } = await retryWithTimeout(() => AccountClaimCheck(token, defaultAccessToken, captchatoken));
      if (!canContinueClaim(result)) return { status: 'refused', result, token };
      if (!(await waitUntilFocusedOrClosed(route))) return { status: 'left' };
    }

    const consentResult = await getConsent(token);
    if (consentResult === 'consentDenied') navigation.goBack();
    if (consentResult !== 'consentAccepted') return { status: 'left' };
    if (!GetAccessToken()) return { status: 'noAccount' };
    setIsSending(true);
    const { result } = await AccountClaim(token, defaultAccessToken, captchatoken).finally(() => setIsSending(false));
    return { status: canContinueClaim(result) ? 'accepted' : 'refused', result, token };
  }

  const claim = async (findToken: FindToken): Promise<ClaimOutcome> => {
    const outcome = await requestClaim(findToken).catch((failure): ClaimOutcome => ({ status: 'failed', failure }));
    const isStillOpen = await waitUntilFocusedOrClosed(route);
    return isStillOpen ? outcome : { status: 'left' };
  };
  return { claim, isSending };
}
