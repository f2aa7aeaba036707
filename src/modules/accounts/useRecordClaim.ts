import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { retryWithTimeout } from '@/core/reading/retry';
import { GetAccessToken } from '@/core/requests/account';
import { useConsent } from '@/modules/consents/useConsent';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { AccountClaim, AccountClaimCheck, canBeClaimed } from './claims';
import { RESULT_CLAIM_COMMON } from './constants';

type ClaimEnd =
  /** The back end's word on the record. With "accepted" a code is on its way to the patient. */
  | { end: 'accepted' | 'refused'; result: number; token?: string }
  | { end: 'failed'; failure: unknown }
  | { end: 'noCaptcha' | 'noAccount' | 'left' };

/** Runs once the captcha is solved. */
type FindToken = () => string | undefined | Promise<string | undefined>;

type Options = {
  /** What the captcha is for. */
  action: 'claimcheck' | 'claimrequest';
  /** Whether the back end is asked about the record before the patient has to read the consent. */
  checksFirst?: boolean;
};

/**
 * The way from a patient record to the code that proves the right to it: captcha, consent, request. It closes the screen
 * if the patient refuses the consent. Otherwise it tells how it ended, as soon as no call lies over the screen, which
 * then opens "OTPScreen" or has its own words: `const { end } = await claim(() => token);`
 */
export function useRecordClaim({ action, checksFirst }: Options) {
  const navigation = useNavigation();
  const route = useRoute();
  const getCaptchaCode = useCaptchaCode();
  const getConsent = useConsent();
  const [isSending, setIsSending] = useState(false);
  usePreventLeaving(isSending);

  async function goThrough(findToken: FindToken): Promise<ClaimEnd> {
    const captchatoken = await getCaptchaCode({ action });
    if (!captchatoken) return { end: 'noCaptcha' };
    const token = await findToken();
    if (!token) return { end: 'refused', result: RESULT_CLAIM_COMMON.INVALID_TOKEN };
    if (checksFirst) {
      const { result } = await retryWithTimeout(() => AccountClaimCheck(token, undefined, captchatoken));
      if (!canBeClaimed(result)) return { end: 'refused', result, token };
      if (!(await waitForFocus(route))) return { end: 'left' };
    }

    const consent = await getConsent(token);
    if (consent === 'consentDenied') navigation.goBack();
    if (consent !== 'consentAccepted') return { end: 'left' };
    if (!GetAccessToken()) return { end: 'noAccount' };
    setIsSending(true);
    const { result } = await AccountClaim(token, undefined, captchatoken).finally(() => setIsSending(false));
    return { end: canBeClaimed(result) ? 'accepted' : 'refused', result, token };
  }

  const claim = async (findToken: FindToken): Promise<ClaimEnd> => {
    const outcome = await goThrough(findToken).catch((failure): ClaimEnd => ({ end: 'failed', failure }));
    return (await waitForFocus(route)) ? outcome : { end: 'left' };
  };
  return { claim, isSending };
}
