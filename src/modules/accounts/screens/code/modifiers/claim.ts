/*
 * Builds the code screen's setup for a claim out of the data that the claim request left in the
 * store under the patient token. Submitting checks the code and, if the token is no longer valid,
 * looks for the record itself before reporting a failure. Success hands the access token and the
 * patient token to the step that opens the next screen.
 */
import { store } from '@/core/store/store';

import { AccountClaimVerify } from '../../../claims';
import { verificationOptionsPriority } from '../../../components/code/constants';
import { RESULT_CLAIM_REQUEST, RESULT_CLAIM_RESEND, RESULT_CLAIM_VERIFY } from '../../../constants';
import { getOrFetchRecord } from '../../../details';
import { AccountResendTypeRequest } from '../../../resendCode';
import { mobilenumberMasker } from '../../../tokens';
import type { BaseModifier } from './BaseModifier';
import { missingVerifyTokenError, recentlySentMessage, treatMissingAccessTokenAsError } from './codeHelpers';
import { openNextScreen } from './openNextScreen';

/** Sets up "OTPScreen" for the one-time code with which the patient adds a patient record to the account. */
export const OTP__TokenClaim: BaseModifier = ({ params }) => {
  const { token: patientToken } = params;
  if (!patientToken) return { setupError: 'Token is empty' };
  // Reads the store on every call, because requesting another code can replace the verify token
  // while the screen is open.
  const getCodeData = () => store.getState().Account.codes.claim[patientToken];
  const { verifytoken, result, ...initialCodeData } = getCodeData() ?? {};
  if (!verifytoken) return { setupError: missingVerifyTokenError };

  // The first option in priority order that has a partial contact wins. If there is none, the
  // contact is empty and the type falls back to "mobile".
  const contactOption = verificationOptionsPriority.find(({ partialTextID }) => initialCodeData[partialTextID]);
  const partialContact = (contactOption && initialCodeData[contactOption.partialTextID]) ?? '';
  return {
    partialText: contactOption?.type === 'mobile' ? formatPartialNumber(partialContact) : partialContact,
    OTPVerificationType: contactOption?.type ?? 'mobile',
    initialRequestMessage: result === RESULT_CLAIM_REQUEST.PENDING_VERIF ? recentlySentMessage : undefined,
    submit: async (code) => {
      // The token from the setup is used only if the store no longer has one for this record.
      const latestVerifyToken = getCodeData()?.verifytoken ?? verifytoken;
      const response = treatMissingAccessTokenAsError(await AccountClaimVerify(code, latestVerifyToken));
      if (response.result !== RESULT_CLAIM_VERIFY.INVALID_TOKEN) return response;
      // An earlier attempt may have added the record, although its response was lost.
      const { accesstoken } = (await getOrFetchRecord(patientToken)) ?? {};
      // Without an access token on the record, the original INVALID_TOKEN response stands.
      return accesstoken ? { result: RESULT_CLAIM_VERIFY.SUCCESS, accesstoken } : response;
    },
    VerifyErrorMessage: { [RESULT_CLAIM_VERIFY.INVALID_TOKEN]: 'Invalid' },
    successMessage: 'Verifying Profile...',
    onSuccess: (screen, response) => openNextScreen(screen, { ...response, token: patientToken }, params),
    resendOTP: async (captchatoken) => {
      const body = { patienttoken: patientToken, agent: 'mobile', captchatoken } as const;
      const response = await AccountResendTypeRequest('claim', body);
      return response.result;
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

/**
 * Adds the Philippine country code if the back end has only returned the last four digits of a mobile number. If the
 * account's own foreign number ends with these digits, returns that number, partly hidden.
 */
function formatPartialNumber(partialNumber: string): string {
  const hasOnlyLastDigits = partialNumber.length === 4;
  if (!hasOnlyLastDigits) return partialNumber;
  const { mobilenumber: ownNumber = '' } = store.getState().Account.details;
  const isOwnForeignNumber = ownNumber.endsWith(partialNumber) && !ownNumber.startsWith('+63');
  // For "4567" this gives "+63******4567": padding to 10 characters adds six asterisks. An account
  // without a number also ends up here, as an empty string doesn't end with the digits.
  return isOwnForeignNumber ? mobilenumberMasker(ownNumber) : `+63${partialNumber.padStart(10, '*')}`;
}
