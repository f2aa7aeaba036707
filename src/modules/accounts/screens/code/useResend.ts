import { useOnePress } from '@/core/hooks/useOnePress';
import { useStillOpen } from '@/core/hooks/useStillOpen';
import { adviceFor } from '@/core/requests/adviceFor';
import { getNetworkErrorMessage } from '@/core/requests/getNetworkErrorMessage';
import { showMessage } from '@/core/snackbar/tell';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { ResendDefaultMessages, SnackbarID, unknownErrorString } from '../../components/code/constants';
import { RESULT_RESEND } from '../../constants';
import type { PendingCode } from './modifiers/BaseModifier';

const say = (type: 'success' | 'error', message?: string) => showMessage({ type, message, target: SnackbarID });

/** Sends another code after a captcha, and says whether it went out, unless `onRefused` has an answer to that. */
export function useResend(pending: PendingCode | undefined, onSent: () => void, onRefused: () => boolean) {
  const getCaptchaCode = useCaptchaCode();
  const isStillOpen = useStillOpen();

  const [resend, isResending] = useOnePress(async () => {
    const captchatoken = await getCaptchaCode({ action: 'otp_resend' });
    if (!captchatoken || !pending?.resendOTP || !isStillOpen()) return;
    try {
      const result = await pending.resendOTP(captchatoken);
      if (!isStillOpen()) return;
      if (result === RESULT_RESEND.SUCCESS) {
        onSent();
        say('success', ResendDefaultMessages[result]);
      } else if (result !== RESULT_RESEND.FAILED || !onRefused()) {
        say('error', pending.ResendErrorMessage?.[result] ?? ResendDefaultMessages[result] ?? unknownErrorString);
      }
    } catch (failure) {
      const message = getNetworkErrorMessage(failure) || 'Unable to resend OTP';
      if (isStillOpen()) say('error', `${message}\n${adviceFor(failure)}`);
    }
  });
  return { resend: pending?.resendOTP && resend, isResending };
}
