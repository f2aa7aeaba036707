/*
 * Turns the numeric result of a claim request into the text that the patient reads, with one
 * general message for results that have no text of their own.
 */
import { RESULT_CLAIM_REQUEST } from '../../constants';

/**
 * The type promises a string for every number, but a result without an entry gives undefined, so a
 * lookup needs `DefaultClaimReqMessage` as its fallback.
 */
export const ClaimRequestMessages: Readonly<Record<number, string>> = {
  [RESULT_CLAIM_REQUEST.SUCCESS]: 'Profile successfully verified',
  [RESULT_CLAIM_REQUEST.PENDING_VERIF]: 'Pending verification',
  [RESULT_CLAIM_REQUEST.FAILED]: 'Failed to verify profile',
  [RESULT_CLAIM_REQUEST.TOKEN_CLAIMED]: 'Profile is already verified',
  [RESULT_CLAIM_REQUEST.TOKEN_UNCLAIMED]: 'Profile is not verified',
  [RESULT_CLAIM_REQUEST.INVALID_LOGIN]: 'Invalid account',
  [RESULT_CLAIM_REQUEST.INVALID_TOKEN]: 'Invalid profile',
  [RESULT_CLAIM_REQUEST.NO_CONTACTDETAILS]:
    'The profile you are attempting to claim does not have any contact details.\n\nPlease contact your doctor for help.',
  [RESULT_CLAIM_REQUEST.NO_TOKENS]: 'Your profile no longer exists. Would you like to delete this profile?',
};

export const DefaultClaimReqMessage = 'Unknown error has occurred.';
