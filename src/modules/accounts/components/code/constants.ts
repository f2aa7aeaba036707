import { toObjectEnum } from '@/core/values';
import { Language } from '@/texts/Language';

import { accountRequestType, RESULT_RESEND, RESULT_UPDATE_VERIFY, tokenTypes } from '../../constants';

/** The values of the route param `type` of "OTPScreen": what the one-time code is for. */
export const ExpectedModifiers = {
  ...toObjectEnum(['default', 'HCMLogin', 'HCMClaim']),
  ...accountRequestType,
};

/**
 * The states of "OTPScreen". In the state "postProcess", the code was accepted, but the patient has to enter another
 * code.
 */
export const ScreenStates = toObjectEnum(['ok', 'error', 'success', 'requestFailed', 'postProcess']);

/** The types of contact details to which a code was sent. */
export const OTPVerificationTypes = { ...tokenTypes, unknown: 'unknown' } as const;

export const codeLength = 6;

/** How long the patient has to wait before requesting another code. */
export const DurationInSeconds = 60;

/** The `target` of snackbar messages below the code field. */
export const SnackbarID = 'Snackbar__OTPMobileVerification';

/** The fields of a response that contain the partly hidden mobile number or email address. */
const partialTextID = toObjectEnum(['partialnum', 'partialemail']);

/** Where a code can be sent, in order of preference. */
export const verificationOptionsPriority = [
  { type: tokenTypes.mobile, label: 'SMS', partialTextID: partialTextID.partialnum, resendID: 'mobilenumber' },
  { type: tokenTypes.email, label: 'Email', partialTextID: partialTextID.partialemail, resendID: 'email' },
] as const;

export const unknownErrorString = 'Unknown error occurred.';

/** Messages by the `result` of a response. */
export type Messages = Readonly<Record<number, string>>;

/** The messages for all types of one-time codes, by the `result` of the code check. */
export const VerifyDefaultMessages: Messages = {
  [RESULT_UPDATE_VERIFY.SUCCESS]: 'Success',
  [RESULT_UPDATE_VERIFY.EXPIRED]: 'Code is expired',
  [RESULT_UPDATE_VERIFY.FAILED]: Language.get('txt376'),
  [RESULT_UPDATE_VERIFY.INVALID_VERIF_TOKEN]: 'Invalid',
  [RESULT_UPDATE_VERIFY.TAKEN]: 'Already Taken',
};

export const ResendDefaultMessages: Messages = {
  [RESULT_RESEND.SUCCESS]: Language.get('txt617'),
  [RESULT_RESEND.FAILED]: Language.get('txt618'),
  [RESULT_RESEND.RECENTLY_SENT]: 'Recently sent. Please try again after 1 minute.',
};

export const LOGCRASH_TAGS = { default: 'OTPScreen', errorScreen: 'OTPScreen__errorScreen' } as const;

export const AnalyticsID = toObjectEnum(['OTP_OTPIn', 'OTP_ResendLink']);
