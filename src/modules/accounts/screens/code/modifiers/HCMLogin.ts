/*
 * Prepares the code screen for a sign-in from the partner code and verify token that the store
 * holds for it. A code that brings an access token also saves the partner code on the device, and
 * success leads to the home screen.
 */
import { storage } from '@/core/storage';
import { store } from '@/core/store/store';
import { HMODirectStorageKeys } from '@/modules/HMODirect/constants';
import { verifyPatient } from '@/modules/HMODirect/service';

import type { BaseModifier, VerifyResponse } from './BaseModifier';
import { missingVerifyTokenError, successMessageMs, treatMissingAccessTokenAsError } from './codeHelpers';

export const unknownRecipientText = 'your registered contact on your health card membership';

/** Sets up "OTPScreen" for the one-time code with which the holder of an insurer's health card signs in. */
export const OTP__HCMLogin: BaseModifier = () => {
  const { partnercode: insurerCode, verifytoken } = store.getState().Account.HCMLogin;
  if (!verifytoken) return { setupError: missingVerifyTokenError };

  return {
    partialText: unknownRecipientText,
    OTPVerificationType: 'unknown',
    submit: async (code) => {
      const response: VerifyResponse = await verifyPatient(insurerCode, verifytoken, code);
      const isSignedIn = Boolean(response.accesstoken);
      // Saved only once an access token has arrived, so a rejected code leaves the previously
      // stored insurer as it was.
      if (isSignedIn && insurerCode) storage.set(HMODirectStorageKeys.hmoLogin, insurerCode);
      return treatMissingAccessTokenAsError(response);
    },
    successMessage: 'Logging you in...',
    onSuccess: ({ runAfter, openHome }) => runAfter(successMessageMs, openHome),
  };
};
