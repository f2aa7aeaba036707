import { store } from '@/core/store/store';

import { AccountUpdateTypeVerify } from '../../../service';
import { Account } from '../../../slice';
import type { BaseModifier } from './BaseModifier';

/** Proves the account's new mobile number or e-mail address. */
export const OTP__UpdateRequest: BaseModifier = ({ updateType, value = '' }) => {
  if (!updateType) return { missing: 'Update type not found in parameters' };
  const verifytoken = store.getState().Account.updateRequest[updateType]?.verifytoken;
  if (!verifytoken) return { missing: 'reqData or verifytoken is empty' };

  return {
    partialText: value,
    OTPVerificationType: updateType,
    submit: (code) => AccountUpdateTypeVerify(code, verifytoken, updateType),
    successMessage: 'Updating Information...',
    onSuccess: ({ leave }) => {
      // The screen that it leads back to shows the account as it is known, and may find no connection to ask anew.
      const { details } = store.getState().Account;
      const field = updateType === 'mobile' ? 'mobilenumber' : 'email';
      store.dispatch(Account.updateAccountDetails({ ...details, [field]: value, bypassTokenCheck: true }));
      leave();
    },
  };
};
