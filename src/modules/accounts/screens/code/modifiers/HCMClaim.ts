import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { store } from '@/core/store/store';
import { claimMemberVerify } from '@/modules/HMODirect/service';

import { RESULT_VERIFY } from '../../../constants';
import { FetchAccountDetails } from '../../../details';
import type { BaseModifier } from './BaseModifier';
import { missingVerifyTokenError, successMessageMs } from './codeHelpers';
import { unknownRecipientText } from './HCMLogin';

/** Sets up "OTPScreen" for the one-time code with which the patient adds an insurance membership to the account. */
export const OTP__HCMClaim: BaseModifier = () => {
  const { partnercode: insurerCode = '', verifytoken, memberid = '' } = store.getState().Account.HCMClaim;
  if (!verifytoken) return { setupError: missingVerifyTokenError };

  const checkAfterLostResponse = async () => {
    const { partnerhmo: memberIDsByInsurer } = await FetchAccountDetails();
    const isMembershipAdded = memberIDsByInsurer?.[insurerCode]?.includes(memberid);
    return isMembershipAdded ? { result: RESULT_VERIFY.SUCCESS } : undefined;
  };
  return {
    partialText: unknownRecipientText,
    OTPVerificationType: 'unknown',
    submit: async (code) => {
      const request = claimMemberVerify(insurerCode, verifytoken, code);
      const response = await checkOutcomeOnFailure(request, checkAfterLostResponse);
      // Fetch the new membership, so that the home screen shows the insurer's banner.
      if (response.result === RESULT_VERIFY.SUCCESS) FetchAccountDetails().catch(() => {});
      return response;
    },
    successMessage: 'Successful',
    onSuccess: ({ runAfter, openHome }) => runAfter(successMessageMs, openHome),
  };
};
