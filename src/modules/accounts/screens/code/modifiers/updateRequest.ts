import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { store } from '@/core/store/store';

import { RESULT_UPDATE_VERIFY } from '../../../constants';
import { FetchAccountDetails, updateStoredAccount } from '../../../details';
import { AccountUpdateTypeVerify } from '../../../service';
import type { BaseModifier } from './BaseModifier';

/** Proves the account's new mobile number or e-mail address. */
export const OTP__UpdateRequest: BaseModifier = ({ params: { updateType, value = '' } }) => {
  if (!updateType) return { missing: 'Update type not found in parameters' };
  const verifytoken = store.getState().Account.codes.updateRequest[value]?.verifytoken;
  if (!verifytoken) return { missing: 'reqData or verifytoken is empty' };

  /** A code may have been accepted although the answer was lost. */
  const findChanged = async () => {
    const { mobilenumber, email } = await FetchAccountDetails();
    const contact = updateType === 'mobile' ? mobilenumber : email;
    return contact?.toLowerCase() === value.toLowerCase() ? { result: RESULT_UPDATE_VERIFY.SUCCESS } : undefined;
  };
  return {
    partialText: value,
    OTPVerificationType: updateType,
    submit: async (code) => {
      const reply = await verifyOnFailure(AccountUpdateTypeVerify(code, verifytoken, updateType), findChanged);
      if (reply.result === RESULT_UPDATE_VERIFY.INVALID_VERIF_TOKEN) return (await findChanged()) ?? reply;
      if (reply.result === RESULT_UPDATE_VERIFY.SUCCESS) {
        updateStoredAccount(updateType === 'mobile' ? { mobilenumber: value } : { email: value });
      }
      return reply;
    },
    successMessage: 'Updating Information...',
    onSuccess: ({ leave }) => leave(),
  };
};
