import { store } from '@/core/store/store';

import { AccountClaimVerify } from '../../../claims';
import { verificationOptionsPriority } from '../../../components/code/constants';
import { RESULT_CLAIM_REQUEST, RESULT_CLAIM_RESEND, RESULT_CLAIM_VERIFY } from '../../../constants';
import { findRecord } from '../../../details';
import { AccountResendTypeRequest } from '../../../resendCode';
import { mobilenumberMasker } from '../../../tokens';
import type { BaseModifier } from './BaseModifier';
import { openClaimed } from './openClaimed';
import { recentlySent, withAccess } from './signingIn';

/** Adds a clinic's record to the account, and goes on to what the claim was for. */
export const OTP__TokenClaim: BaseModifier = ({ params }) => {
  const { token } = params;
  if (!token) return { missing: 'Token is empty' };
  const request = () => store.getState().Account.codes.claim[token];
  const { verifytoken, result, ...sentTo } = request() ?? {};
  if (!verifytoken) return { missing: 'reqData or verifytoken is empty' };

  const way = verificationOptionsPriority.find(({ partialTextID }) => sentTo[partialTextID]);
  const contact = (way && sentTo[way.partialTextID]) ?? '';
  return {
    partialText: way?.type === 'mobile' ? maskedNumber(contact) : contact,
    OTPVerificationType: way?.type ?? 'mobile',
    initialRequestMessage: result === RESULT_CLAIM_REQUEST.PENDING_VERIF ? recentlySent : undefined,
    submit: async (code) => {
      const reply = withAccess(await AccountClaimVerify(code, request()?.verifytoken ?? verifytoken));
      if (reply.result !== RESULT_CLAIM_VERIFY.INVALID_TOKEN) return reply;
      // The code may have been accepted although the answer was lost.
      const { accesstoken } = (await findRecord(token)) ?? {};
      return accesstoken ? { result: RESULT_CLAIM_VERIFY.SUCCESS, accesstoken } : reply;
    },
    VerifyErrorMessage: { [RESULT_CLAIM_VERIFY.INVALID_TOKEN]: 'Invalid' },
    successMessage: 'Verifying Profile...',
    onSuccess: (screen, claimed) => openClaimed(screen, { ...claimed, token }, params),
    resendOTP: async (captchatoken) => {
      const body = { patienttoken: token, agent: 'mobile', captchatoken } as const;
      return (await AccountResendTypeRequest('claim', body)).result;
    },
    ResendErrorMessage: {
      [RESULT_CLAIM_RESEND.INVALID_LOGIN]: 'Invalid Login Token',
      [RESULT_CLAIM_RESEND.INVALID_TOKEN]: 'Invalid Patient Token',
      [RESULT_CLAIM_RESEND.PENDING_VERIF]: 'Pending Verification',
      [RESULT_CLAIM_RESEND.TOKEN_CLAIMED]: 'Token already claimed',
      [RESULT_CLAIM_RESEND.TOKEN_UNCLAIMED]: 'Unable to claim token',
    },
  };
};

/** Often only the last four digits are told, of a Philippine number unless they are the account's own from abroad. */
function maskedNumber(part: string): string {
  if (part.length !== 4) return part;
  const { mobilenumber = '' } = store.getState().Account.details;
  const isOwnAbroad = mobilenumber.endsWith(part) && !mobilenumber.startsWith('+63');
  return isOwnAbroad ? mobilenumberMasker(mobilenumber) : `+63${part.padStart(10, '*')}`;
}
