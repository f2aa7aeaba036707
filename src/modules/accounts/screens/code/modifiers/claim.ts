import { store } from '@/core/store/store';

import { AccountClaimVerify } from '../../../claims';
import { RESULT_CLAIM_COMMON as RESULT, RESULT_CLAIM_VERIFY } from '../../../constants';
import { FetchAccountDetails } from '../../../details';
import { AccountResendTypeRequest } from '../../../resendCode';
import { verificationOptionsPriority } from '../constants';
import type { BaseModifier } from './BaseModifier';
import { openClaimed } from './openClaimed';
import { recentlySent, withAccess } from './signingIn';

/** Adds a clinic's record to the account, and goes on to what the claim was for. */
export const OTP__TokenClaim: BaseModifier = (params) => {
  const { token } = params;
  if (!token) return { missing: 'Token is empty' };
  const request = () => store.getState().Account.claim[token];
  const { verifytoken, result, ...sentTo } = request() ?? {};
  if (!verifytoken) return { missing: 'reqData or verifytoken is empty' };

  const way = verificationOptionsPriority.find(({ partialTextID }) => sentTo[partialTextID]);
  const contact = (way && sentTo[way.partialTextID]) ?? '';
  return {
    partialText: way?.type === 'mobile' ? maskedNumber(contact) : contact,
    OTPVerificationType: way?.type,
    initialRequestMessage: result === RESULT.PENDING_VERIF ? recentlySent : undefined,
    submit: (code) => AccountClaimVerify(code, request()?.verifytoken ?? verifytoken).then(withAccess),
    VerifyErrorMessage: { [RESULT_CLAIM_VERIFY.INVALID_TOKEN]: 'Invalid' },
    successMessage: 'Verifying Profile...',
    onSuccess: (screen, claimed) => openClaimed(screen, { ...claimed, token }, params),
    resendOTP: async (captchatoken) => {
      const body = { patienttoken: token, agent: 'mobile', captchatoken } as const;
      const { result } = await AccountResendTypeRequest('claim', body);
      // A good code may have got through although its answer was lost.
      if (result === RESULT.TOKEN_CLAIMED) FetchAccountDetails().catch(() => {});
      return result;
    },
    ResendErrorMessage: {
      [RESULT.INVALID_LOGIN]: 'Invalid Login Token',
      [RESULT.INVALID_TOKEN]: 'Invalid Patient Token',
      [RESULT.PENDING_VERIF]: 'Pending Verification',
      [RESULT.TOKEN_CLAIMED]: 'Token already claimed',
      [RESULT.TOKEN_UNCLAIMED]: 'Unable to claim token',
    },
  };
};

/** Of a Philippine number often only the last four digits are told. */
const maskedNumber = (part: string) => (part.length === 4 ? `+63${part.padStart(10, '*')}` : part);
