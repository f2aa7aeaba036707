import { storage } from '@/core/storage';
import { store } from '@/core/store/store';
import { HMODirectStorageKeys } from '@/modules/HMODirect/constants';
import { verifyPatient } from '@/modules/HMODirect/service';

import type { BaseModifier } from './BaseModifier';
import { requireAccessToken, successMessageMs } from './codeHelpers';

export const memberContactText = 'your registered contact on your health card membership';

/** Signs in with an insurer's health card. */
export const OTP__HCMLogin: BaseModifier = () => {
  const { partnercode, verifytoken } = store.getState().Account.HCMLogin;
  if (!verifytoken) return { reasonForMissingCode: 'reqData or verifytoken is empty' };

  return {
    partialText: memberContactText,
    OTPVerificationType: 'unknown',
    submit: async (code) => {
      const response = requireAccessToken(await verifyPatient(partnercode, verifytoken, code));
      // After a wrong code, the response has no access token.
      const isSignedIn = Boolean(response.accesstoken);
      if (isSignedIn && partnercode) storage.set(HMODirectStorageKeys.hmoLogin, partnercode);
      return response;
    },
    successMessage: 'Logging you in...',
    onSuccess: ({ runAfter, openHome }) => runAfter(successMessageMs, openHome),
  };
};
