import { store } from '@/core/store/store';
import { claimMemberVerify } from '@/modules/HMODirect/service';

import type { BaseModifier } from './BaseModifier';
import { memberContact } from './HCMLogin';

/** Links a health card's membership to the account. */
export const OTP__HCMClaim: BaseModifier = () => {
  const { partnercode, verifytoken } = store.getState().Account.HCMClaim;
  if (!verifytoken) return { missing: 'reqData or verifytoken is empty' };

  return {
    partialText: memberContact,
    OTPVerificationType: 'unknown',
    submit: (code) => claimMemberVerify(partnercode, verifytoken, code),
    successMessage: 'Successful',
    onSuccess: ({ after, openHome }) => after(1000, openHome),
  };
};
