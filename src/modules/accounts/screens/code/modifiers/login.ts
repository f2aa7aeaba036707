import { store } from '@/core/store/store';

import { RESULT_ACCOUNT_LOGIN, RESULT_LOGIN_RESEND } from '../../../constants';
import { AccountResendTypeRequest } from '../../../resendCode';
import { AccountVerifyAccess } from '../../../service';
import { mobilenumberMasker } from '../../../tokens';
import type { BaseModifier } from './BaseModifier';
import { recentlySent, withAccess } from './signingIn';

const { PENDING_MOBILE_VERIF, RECENTLY_SENT } = RESULT_ACCOUNT_LOGIN;

/** Signs in with a mobile number. */
export const OTP__Login: BaseModifier = ({ params: { mobilenumber, verifytoken } }) => {
  if (!mobilenumber) return { missing: 'Mobile number is empty' };
  const codes = () => store.getState().Account.codes;
  const request = () => codes().login[mobilenumber] ?? {};
  // Who goes back from a registration's code, and signs in, goes on with that one.
  const getVerifyToken = () =>
    request().verifytoken ?? verifytoken ?? codes().register[mobilenumber]?.mobileverifytoken;
  if (!getVerifyToken()) return { missing: 'reqData or verifytoken is empty' };

  return {
    partialText: mobilenumberMasker(mobilenumber),
    OTPVerificationType: 'mobile',
    initialRequestMessage: request().result === RECENTLY_SENT ? recentlySent : undefined,
    submit: (code) => {
      // The code for a number that was never proved belongs to its registration.
      const kind = request().result === PENDING_MOBILE_VERIF ? 'register' : 'login';
      return AccountVerifyAccess(kind, code, getVerifyToken()).then(withAccess);
    },
    successMessage: 'Logging you in...',
    onSuccess: ({ after, openHome }) => after(1000, openHome),
    resendOTP: async (captchatoken) => {
      const { result } = await AccountResendTypeRequest('login', { mobilenumber, agent: 'mobile', captchatoken });
      return result === RESULT_LOGIN_RESEND.PENDING_MOBILE_VERIF ? RESULT_LOGIN_RESEND.SUCCESS : result;
    },
  };
};
