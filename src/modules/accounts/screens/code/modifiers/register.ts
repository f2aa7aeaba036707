import { store } from '@/core/store/store';

import { verificationOptionsPriority } from '../../../components/code/constants';
import { RESULT_ACCOUNT_REGISTER } from '../../../constants';
import { AccountResendTypeRequest } from '../../../resendCode';
import { ScreenNames } from '../../../routeNames';
import { AccountVerifyAccess } from '../../../service';
import { mobilenumberMasker } from '../../../tokens';
import type { BaseModifier } from './BaseModifier';
import { withAccess } from './signingIn';

/** Opens a new account. Where a clinic's record came along that still has to be proved, its code is asked for next. */
export const OTP__Register: BaseModifier = ({ params: { mobilenumber } }) => {
  if (!mobilenumber) return { missing: 'Mobilenumber is empty' };
  const request = () => store.getState().Account.codes.register[mobilenumber] ?? {};
  const kind = verificationOptionsPriority.find(({ type }) => request()[`${type}verifytoken`])?.type;
  if (!kind) return { missing: 'verificationOptions is empty' };

  const tokenName = `${kind}verifytoken` as const;
  const { claimverifytoken, result } = request();
  const claimFollows = Boolean(claimverifytoken) && result === RESULT_ACCOUNT_REGISTER.SUCCESS_VERIF_REQUIRED;
  return {
    partialText: mobilenumberMasker(mobilenumber),
    OTPVerificationType: kind,
    backTo: ScreenNames.Login,
    submit: (code) => AccountVerifyAccess('register', code, request()[tokenName]).then(withAccess),
    opensAccount: true,
    claimFollows,
    successMessage: claimFollows
      ? 'Currently setting up profile verification screen\nPlease wait...'
      : 'Registering Account...',
    onSuccess: ({ after, leave, continueAsClaim }) => {
      if (claimFollows) after(3000, continueAsClaim);
      // The main tabs are there once the app has taken notice of the sign-in.
      else after(0, leave);
    },
    resendOTP: async (captchatoken) => {
      const body = { mobilenumber, agent: 'mobile', captchatoken } as const;
      return (await AccountResendTypeRequest('register', body, tokenName)).result;
    },
  };
};
