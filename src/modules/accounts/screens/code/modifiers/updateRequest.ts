import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { store } from '@/core/store/store';

import { RESULT_UPDATE_VERIFY } from '../../../constants';
import { FetchAccountDetails, updateStoredAccount } from '../../../details';
import { AccountUpdateTypeVerify } from '../../../service';
import type { BaseModifier } from './BaseModifier';
import { missingVerifyTokenError } from './codeHelpers';

/** Sets up "OTPScreen" for the one-time code with which the patient confirms a new mobile number or email address. */
export const OTP__UpdateRequest: BaseModifier = ({ params: { updateType, value: newContact = '' } }) => {
  if (!updateType) return { setupError: 'Update type not found in parameters' };
  const verifytoken = store.getState().Account.codes.updateRequest[newContact]?.verifytoken;
  if (!verifytoken) return { setupError: missingVerifyTokenError };

  const getSuccessIfSaved = async () => {
    const { mobilenumber, email } = await FetchAccountDetails();
    const currentContact = updateType === 'mobile' ? mobilenumber : email;
    const isNewContactSaved = currentContact?.toLowerCase() === newContact.toLowerCase();
    return isNewContactSaved ? { result: RESULT_UPDATE_VERIFY.SUCCESS } : undefined;
  };
  return {
    partialText: newContact,
    OTPVerificationType: updateType,
    submit: async (code) => {
      const request = AccountUpdateTypeVerify(code, verifytoken, updateType);
      const response = await checkOutcomeOnFailure(request, getSuccessIfSaved);
      if (response.result === RESULT_UPDATE_VERIFY.INVALID_VERIF_TOKEN) {
        // The token may be invalid because an earlier attempt has already saved the change. `getSuccessIfSaved` then
        // also updates the stored account.
        return (await getSuccessIfSaved()) ?? response;
      }
      if (response.result === RESULT_UPDATE_VERIFY.SUCCESS) {
        updateStoredAccount(updateType === 'mobile' ? { mobilenumber: newContact } : { email: newContact });
      }
      return response;
    },
    successMessage: 'Updating Information...',
    onSuccess: ({ leave }) => leave(),
  };
};
