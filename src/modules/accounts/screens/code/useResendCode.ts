import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { getAdvice } from '@/core/requests/getAdvice';
import { getNetworkErrorMessage } from '@/core/requests/getNetworkErrorMessage';
import { isOutage } from '@/core/requests/RequestFailure';
import { showMessage } from '@/core/snackbar/showMessage';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { ResendDefaultMessages, SnackbarID, unknownErrorString } from '../../components/code/constants';
import { RESULT_RESEND } from '../../constants';
import type { PendingVerification } from './modifiers/BaseModifier';

const showMessageBelowCode = (type: 'success' | 'error', message?: string) =>
  showMessage({ type, message, target: SnackbarID });

type ResendHandlers = {
  onSent: () => void;
  /** Called when the response was lost. The back end may have sent another code. */
  onResponseLost: () => void;
  /** Called when the back end doesn't send another code. Returns true if the handler has already shown a message. */
  onRejected: () => boolean;
};

/** Requests another code after the patient has solved a captcha, and shows whether it was sent. */
export function useResendCode(
  pendingVerification: PendingVerification | undefined,
  { onSent, onResponseLost, onRejected }: ResendHandlers,
) {
  const getCaptchaCode = useCaptchaCode();
  const isMounted = useIsMounted();

  const [resendCode, isResending] = useAsyncAction(async () => {
    const captchatoken = await getCaptchaCode({ action: 'otp_resend' });
    if (!captchatoken || !pendingVerification?.resendOTP || !isMounted()) return;
    try {
      const result = await pendingVerification.resendOTP(captchatoken);
      if (!isMounted()) return;
      if (result === RESULT_RESEND.SUCCESS) {
        onSent();
        showMessageBelowCode('success', ResendDefaultMessages[result]);
        return;
      }
      if (result === RESULT_RESEND.FAILED) {
        const hasShownMessage = onRejected();
        if (hasShownMessage) return;
      }
      const errorMessage = pendingVerification.ResendErrorMessage?.[result] ?? ResendDefaultMessages[result];
      showMessageBelowCode('error', errorMessage ?? unknownErrorString);
    } catch (failure) {
      if (isOutage(failure)) onResponseLost();
      const message = getNetworkErrorMessage(failure) || 'Unable to resend OTP';
      if (isMounted()) showMessageBelowCode('error', `${message}\n${getAdvice(failure)}`);
    }
  });
  return { resendCode: pendingVerification?.resendOTP && resendCode, isResending };
}
