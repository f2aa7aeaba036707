import { store } from '@/core/store/store';

import { verificationOptionsPriority } from '../../../components/code/constants';
import { RESULT_ACCOUNT_REGISTER } from '../../../constants';
import { AccountResendTypeRequest } from '../../../resendCode';
import { ScreenNames } from '../../../routeNames';
import { AccountVerifyAccess } from '../../../service';
import { mobilenumberMasker } from '../../../tokens';
import type { BaseModifier } from './BaseModifier';
import { treatMissingAccessTokenAsError } from './codeHelpers';

/** How long the success message of the registration is shown before "OTPScreen" asks for a second code. */
const claimDelayMs = 3000;

/**
 * Sets up "OTPScreen" for the one-time code with which the patient completes a registration. If the patient also adds a
 * patient record to the account, "OTPScreen" then asks for a second code.
 */
export const OTP__Register: BaseModifier = ({ params: { mobilenumber } }) => {
  if (!mobilenumber) return { setupError: 'Mobilenumber is empty' };
  // A request for another code changes the stored data, so read the store each time.
  const getCodeData = () => store.getState().Account.codes.register[mobilenumber] ?? {};
  const contactOption = verificationOptionsPriority.find(({ type }) => getCodeData()[`${type}verifytoken`]);
  if (!contactOption) return { setupError: 'verificationOptions is empty' };

  const verifyTokenKey = `${contactOption.type}verifytoken` as const;
  const { claimverifytoken, result } = getCodeData();
  const isFollowedByClaim = Boolean(claimverifytoken) && result === RESULT_ACCOUNT_REGISTER.SUCCESS_VERIF_REQUIRED;
  return {
    partialText: mobilenumberMasker(mobilenumber),
    OTPVerificationType: contactOption.type,
    backTo: ScreenNames.Login,
    submit: (code) =>
      AccountVerifyAccess('register', code, getCodeData()[verifyTokenKey]).then(treatMissingAccessTokenAsError),
    isRegistration: true,
    isFollowedByClaim,
    successMessage: isFollowedByClaim
      ? 'Currently setting up profile verification screen\nPlease wait...'
      : 'Registering Account...',
    onSuccess: ({ runAfter, leave, continueAsClaim }) => {
      if (isFollowedByClaim) runAfter(claimDelayMs, continueAsClaim);
      // Wait for the next render, which adds the main tabs for the signed-in account. `leave` opens these tabs.
      else runAfter(0, leave);
    },
    resendOTP: async (captchatoken) => {
      const body = { mobilenumber, agent: 'mobile', captchatoken } as const;
      const response = await AccountResendTypeRequest('register', body, verifyTokenKey);
      return response.result;
    },
  };
};
