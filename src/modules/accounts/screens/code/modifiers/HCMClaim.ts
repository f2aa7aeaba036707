import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { store } from '@/core/store/store';
import { claimMemberVerify } from '@/modules/HMODirect/service';

import { RESULT_VERIFY } from '../../../constants';
import { FetchAccountDetails } from '../../../details';
import type { BaseModifier } from './BaseModifier';
import { memberContact } from './HCMLogin';

/** Links a health card's membership to the account. */
export const OTP__HCMClaim: BaseModifier = () => {
  const { partnercode = '', verifytoken, memberid = '' } = store.getState().Account.HCMClaim;
  if (!verifytoken) return { missing: 'reqData or verifytoken is empty' };

  const findClaimed = async () => {
    const { partnerhmo } = await FetchAccountDetails();
    return partnerhmo?.[partnercode]?.includes(memberid) ? { result: RESULT_VERIFY.SUCCESS } : undefined;
  };
  return {
    partialText: memberContact,
    OTPVerificationType: 'unknown',
    submit: async (code) => {
      const reply = await verifyOnFailure(claimMemberVerify(partnercode, verifytoken, code), findClaimed);
      // With the membership comes the insurer's banner on the home screen.
      if (reply.result === RESULT_VERIFY.SUCCESS) FetchAccountDetails().catch(() => {});
      return reply;
    },
    successMessage: 'Successful',
    onSuccess: ({ after, openHome }) => after(1000, openHome),
  };
};
