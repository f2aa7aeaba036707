import { RESULT_CLAIM_COMMON } from '../../constants';

/** Why a record can't be claimed, by the reply's result. */
export const ClaimRequestMessages: Readonly<Record<number, string>> = {
  [RESULT_CLAIM_COMMON.FAILED]: 'Failed to verify profile',
  [RESULT_CLAIM_COMMON.TOKEN_CLAIMED]: 'Profile is already verified',
  [RESULT_CLAIM_COMMON.TOKEN_UNCLAIMED]: 'Profile is not verified',
  [RESULT_CLAIM_COMMON.INVALID_LOGIN]: 'Invalid account',
  [RESULT_CLAIM_COMMON.INVALID_TOKEN]: 'Invalid profile',
  [RESULT_CLAIM_COMMON.NO_CONTACTDETAILS]:
    'The profile you are attempting to claim does not have any contact details.\n\nPlease contact your doctor for help.',
  [RESULT_CLAIM_COMMON.NO_TOKENS]: 'Your profile no longer exists. Would you like to delete this profile?',
};

export const DefaultClaimReqMessage = 'Unknown error has occurred.';
