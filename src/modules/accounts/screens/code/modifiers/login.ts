import { store } from '@/core/store/store';

import { RESULT_ACCOUNT_LOGIN, RESULT_LOGIN_RESEND } from '../../../constants';
import { AccountResendTypeRequest } from '../../../resendCode';
import { AccountVerifyAccess } from '../../../service';
import { mobilenumberMasker } from '../../../tokens';
import type { BaseModifier } from './BaseModifier';
import {
  missingVerifyTokenError,
  recentlySentMessage,
  successMessageMs,
  treatMissingAccessTokenAsError,
} from './codeHelpers';

const { PENDING_MOBILE_VERIF, RECENTLY_SENT } = RESULT_ACCOUNT_LOGIN;

export const OTP__Login: BaseModifier = ({ params: { mobilenumber, verifytoken: initialVerifyToken } }) => {
  if (!mobilenumber) return { setupError: 'Mobile number is empty' };
  // A request for another code changes the stored data, so read the store each time.
  const getCodes = () => store.getState().Account.codes;
  const getCodeData = () => getCodes().login[mobilenumber] ?? {};
  const getVerifyToken = () => {
    const latestVerifyToken = getCodeData().verifytoken;
    // After an unfinished registration, its code is also valid for a sign-in.
    const registrationVerifyToken = getCodes().register[mobilenumber]?.mobileverifytoken;
    return latestVerifyToken ?? initialVerifyToken ?? registrationVerifyToken;
  };
  if (!getVerifyToken()) return { setupError: missingVerifyTokenError };

  return {
    partialText: mobilenumberMasker(mobilenumber),
    OTPVerificationType: 'mobile',
    initialRequestMessage: getCodeData().result === RECENTLY_SENT ? recentlySentMessage : undefined,
    submit: (code) => {
      // If the registration of this number was never completed, the code completes the registration.
      const codeType = getCodeData().result === PENDING_MOBILE_VERIF ? 'register' : 'login';
      return AccountVerifyAccess(codeType, code, getVerifyToken()).then(treatMissingAccessTokenAsError);
    },
    successMessage: 'Logging you in...',
    onSuccess: ({ runAfter, openHome }) => runAfter(successMessageMs, openHome),
    resendOTP: async (captchatoken) => {
      const { result } = await AccountResendTypeRequest('login', { mobilenumber, agent: 'mobile', captchatoken });
      // PENDING_MOBILE_VERIF means that a code was sent to a number that isn't verified yet.
      return result === RESULT_LOGIN_RESEND.PENDING_MOBILE_VERIF ? RESULT_LOGIN_RESEND.SUCCESS : result;
    },
  };
};
