/*
 * Runs a captcha, then the pending code's own `resendOTP`, and shows the outcome in the snackbar.
 * The hook keeps no outcome itself: it reports through callbacks, so that its caller can adapt the
 * code entry.
 */
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { adviceFor } from '@/core/requests/adviceFor';
import { getNetworkErrorMessage } from '@/core/requests/getNetworkErrorMessage';
import { isOutage } from '@/core/requests/RequestFailure';
import { showMessage } from '@/core/snackbar/showMessage';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { ResendDefaultMessages, SnackbarID, unknownErrorString } from '../../components/code/constants';
import { RESULT_RESEND } from '../../constants';
import type { PendingCode } from './modifiers/BaseModifier';

const say = (type: 'success' | 'error', message?: string) => showMessage({ type, message, target: SnackbarID });

type Outcomes = {
  onSent: () => void;
  /** Nobody knows whether another code was sent. */
  onLost: () => void;
  /** True where it has an answer of its own to that. */
  onRefused: () => boolean;
};

/** Sends another code after a captcha, and says whether it went out. */
export function useResend(pending: PendingCode | undefined, { onSent, onLost, onRefused }: Outcomes) {
  const getCaptchaCode = useCaptchaCode();
  const isStillOpen = useIsMounted();

  const [resend, isResending] = useAsyncAction(async () => {
    const captchatoken = await getCaptchaCode({ action: 'otp_resend' });
    // By now the captcha may have ended without a token, or the screen may be gone. In both cases
    // nothing is requested.
    if (!captchatoken || !pending?.resendOTP || !isStillOpen()) return;
    try {
      const result = await pending.resendOTP(captchatoken);
      if (!isStillOpen()) return;
      if (result === RESULT_RESEND.SUCCESS) {
        onSent();
        say('success', ResendDefaultMessages[result]);
      } else if (result !== RESULT_RESEND.FAILED || !onRefused()) {
        // Any refusal ends here, except a `FAILED` one that `onRefused` has answered. The pending
        // code's own text wins over the default.
        say('error', pending.ResendErrorMessage?.[result] ?? ResendDefaultMessages[result] ?? unknownErrorString);
      }
    } catch (failure) {
      // Comes before the mounted check, because only the message needs an open screen.
      if (isOutage(failure)) onLost();
      const message = getNetworkErrorMessage(failure) || 'Unable to resend OTP';
      if (isStillOpen()) say('error', `${message}\n${adviceFor(failure)}`);
    }
  });
  // Undefined if the pending code has no `resendOTP`, so that callers can tell whether resending
  // is possible.
  return { resend: pending?.resendOTP && resend, isResending };
}
