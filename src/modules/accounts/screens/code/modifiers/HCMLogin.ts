import { storage } from '@/core/storage';
import { store } from '@/core/store/store';
import { HMODirectStorageKeys } from '@/modules/HMODirect/constants';
import { verifyPatient } from '@/modules/HMODirect/service';

import type { BaseModifier } from './BaseModifier';
import { withAccess } from './signingIn';

export const memberContact = 'your registered contact on your health card membership';

/** Signs in with an insurer's health card. */
export const OTP__HCMLogin: BaseModifier = () => {
  const { partnercode, verifytoken } = store.getState().Account.HCMLogin;
  if (!verifytoken) return { missing: 'reqData or verifytoken is empty' };

  return {
    partialText: memberContact,
    OTPVerificationType: 'unknown',
    submit: async (code) => {
      const reply = withAccess(await verifyPatient(partnercode, verifytoken, code));
      if (reply.accesstoken && partnercode) storage.set(HMODirectStorageKeys.hmoLogin, partnercode);
      return reply;
    },
    successMessage: 'Logging you in...',
    onSuccess: ({ after, openHome }) => after(1000, openHome),
  };
};
