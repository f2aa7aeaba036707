import { store } from '@/core/store/store';

import { RESULT_UPDATE_VERIFY } from '../../../constants';
import { noteAccountChange } from '../../../details';
import { AccountUpdateTypeVerify } from '../../../service';
import type { BaseModifier } from './BaseModifier';

/** Proves the account's new mobile number or e-mail address. */
export const OTP__UpdateRequest: BaseModifier = ({ params: { updateType, value = '' } }) => {
  if (!updateType) return { missing: 'Update type not found in parameters' };
  const verifytoken = store.getState().Account.updateRequest[updateType]?.verifytoken;
  if (!verifytoken) return { missing: 'reqData or verifytoken is empty' };

  return {
    partialText: value,
    OTPVerificationType: updateType,
    submit: async (code) => {
      const reply = await AccountUpdateTypeVerify(code, verifytoken, updateType);
      if (reply.result === RESULT_UPDATE_VERIFY.SUCCESS) {
        noteAccountChange(updateType === 'mobile' ? { mobilenumber: value } : { email: value });
      }
      return reply;
    },
    successMessage: 'Updating Information...',
    onSuccess: ({ leave }) => leave(),
  };
};
