/*
 * Texts, a delay and a response check that the setups for different codes share.
 */
import { RESULT_ACCOUNT_LOGIN, RESULT_VERIFY } from '../../../constants';
import type { VerifyResponse } from './BaseModifier';

/** How long the success message is shown before the next screen opens. */
export const successMessageMs = 1000;

export const missingVerifyTokenError = 'reqData or verifytoken is empty';

export const recentlySentMessage = 'OTP was recently sent.\nTo refresh, please try again after 1 minute.';

/**
 * SUCCESS without an access token becomes ERROR, so that nobody counts as signed in without one.
 * Other responses pass unchanged.
 */
export const treatMissingAccessTokenAsError = (response: VerifyResponse): VerifyResponse => {
  const isCodeAccepted = response.result === RESULT_VERIFY.SUCCESS;
  return isCodeAccepted && !response.accesstoken ? { result: RESULT_ACCOUNT_LOGIN.ERROR } : response;
};
